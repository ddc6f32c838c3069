// Boats that nobody could reach any more come home.
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { onOwnedIsland } from '../world/terrain/coast';
import { berthAt, isAtOwnShore, marinaBerth } from './berth';
import { isOnTrip } from './boatTrip';
import { drivenVehicle } from './driven';
import { parkVehicle } from './getInOut';
import { vehicleKinds } from './vehicleKinds';
import { vehicleObjects } from './vehicleObjects';

/** Who stands on an island finds his boat there. */
const islandSize = 12;

/** After the farmer was put elsewhere, or the farm was loaded: he may have left his boat out at sea. */
export function callBoatsHome(): void {
  const { position: farmer } = farmPlayer.o;
  vehicleObjects.forEach((boat, index) => {
    const isBoat = vehicleKinds[farmState.vehicles[index]?.type ?? '']?.isBoat;
    if (!boat || !isBoat || index === drivenVehicle || isOnTrip(index)) return;
    const { position } = boat;
    if (isAtOwnShore(position) || (onOwnedIsland(farmer.x, farmer.z) && distance(farmer, position) < islandSize))
      return;
    const { x, z } = marinaBerth() ?? berthAt(position.x);
    position.set(x, 0, z);
    boat.rotation.y = 0;
    parkVehicle(index);
  });
}
