// What the buttons in the list of neighbours do.
import { openAccountPanel } from '../account/accountPanel';
import { visitFarm } from '../core/save/serverFarms';
import { acceptFriend, changeFriendship, declineFriend } from './friends';
import { openGiftDialog } from './gifts';
import { drawNeighbours, neighbourFarms } from './neighbours';

/**
 * The first of these that is set decides, and an empty value counts as not set. Adding or dropping
 * a friend gets `drawNeighbours` along, a visit doesn't.
 */
export function onNeighbourClick({ id, dataset }: HTMLElement): void {
  const { star, gift, visit, fa, fd } = dataset;
  if (id === 'giftLogin') openAccountPanel();
  else if (star) changeFriendship(star, drawNeighbours);
  else if (gift) help(gift);
  else if (visit) visitFarm(visit);
  else if (fa) acceptFriend(fa, drawNeighbours);
  else if (fd) declineFriend(fd, drawNeighbours);
}

/**
 * A farm no longer in the map can still be given to, just without name or wish.
 */
function help(id: string): void {
  const farm = neighbourFarms.get(id);
  openGiftDialog(id, farm?.name ?? '', farm?.wish);
}
