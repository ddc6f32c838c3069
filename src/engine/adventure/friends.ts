// The people whom the player found behind the hub's doors: each waits at that door, and then moves into the village.
import { translate } from '../base/language';
import { Door, Npc } from '../entities/createEntity';
import { campaignLevels, hubLevelId } from '../level/campaign';
import { textOf } from '../level/values';
import type { Engine } from '../run/engine';
import { later } from '../run/play/later';
import { type Hub, saveHub } from './hub';
import type { RescuedFriend } from './hubRecord';
import { doorFront, levelName, nextOpenDoor } from './places';
import { vanish } from './trades';

const usualThanks = 'Tiri! Você me salvou lá dentro. Muito obrigado!';

/** Milliseconds. */
const leaveTime = 500;

/** Puts the friends to whom the player has not talked yet before the doors behind which he found them. */
export function placeFriends(engine: Engine, hub: Hub): void {
  for (const friend of hub.friends.values()) {
    if (friend.met) continue;
    const door = engine.entities.find(entity => entity instanceof Door && entity.level === friend.level);
    if (door instanceof Door) placeFriend(engine, hub, friend, door);
  }
}

function placeFriend(engine: Engine, hub: Hub, friend: RescuedFriend, door: Door): void {
  const { look, name, thanks } = friend;
  const [x, y, z] = doorFront(engine, door);
  const lines = [...(thanks.length > 0 ? thanks : [usualThanks]), ...wayOn(engine, door)];
  const npc = new Npc({ type: 'npc', pos: [x + 1, y, z], name, look: look || undefined, lines });
  engine.markCharacter(npc.obj);
  engine.levelRoot.add(npc.obj);
  engine.entities.push(npc);
  hub.friendNpcs.set(npc, friend);
}

/** While a door of the campaign still waits for something, nobody can say more. */
function wayOn(engine: Engine, door: Door): string[] {
  const next = nextOpenDoor(engine, door);
  if (next) {
    return [translate('Já pode procurar o próximo portal aberto: {f}. Te vejo na vila!', { f: levelName(next.level) })];
  }
  const isDone = campaignLevels.every(({ id }) => id === hubLevelId || engine.progress.level(id).done);
  return isDone ? ['Os portais daqui acabaram. Procure a ponte para a próxima ilha! Te vejo na vila!'] : [];
}

/** The player has heard a villager out. */
export function friendTalked(engine: Engine, npc: Npc): void {
  const { hub, sfx, ui } = engine;
  const friend = hub?.friendNpcs.get(npc);
  if (!hub || !friend) return;
  hub.friends.set(friend.id, { ...friend, met: true });
  hub.friendNpcs.delete(npc);
  const n = translate(npc.name || 'Morador');
  ui.toast(translate('{n} agora é seu amigo! Vai morar na vila.', { n }), '#7fff9a');
  sfx.play('heart');
  later(engine, leaveTime, () => {
    vanish(engine, npc);
    welcome(hub, friend);
    saveHub(engine);
  });
}

/** The villager that stands for the friend in the village appears. */
function welcome({ absent }: Hub, { id }: RescuedFriend): void {
  for (const thing of absent) {
    if (textOf(thing.def, 'showFriend') !== id) continue;
    absent.delete(thing);
    thing.revive();
  }
}
