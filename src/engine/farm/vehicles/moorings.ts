// Boats that nobody could reach any more come home.
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { onOwnedIsland } from '../world/terrain/coast';
import { berthAt, isMooring, marinaBerth } from './berth';
import { isOnTrip } from './boatTrip';
import { drivenVehicle, isBoat } from './driven';
import { parkVehicle } from './getInOut';
import { vehicleObjects } from './vehicleObjects';

/** Who stands on an island finds his boat there. */
const islandSize = 12;

/** After the farmer was put elsewhere, or the farm was loaded: he may have left his boat out at sea. */
export function callBoatsHome(): void {
  const { position: farmer } = farmPlayer.o;
  vehicleObjects.forEach((boat, index) => {
    if (!boat || !isBoat(index) || index === drivenVehicle || isOnTrip(index)) return;
    const { position } = boat;
    const isAtIsland = onOwnedIsland(farmer.x, farmer.z) && distance(farmer, position) < islandSize;
    if (isAtIsland || isMooring(position.x, position.z)) return;
    const { x, z } = marinaBerth() ?? berthAt(position.x);
    position.set(x, 0, z);
    boat.rotation.y = 0;
    parkVehicle(index);
  });
}
