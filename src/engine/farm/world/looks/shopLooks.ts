// Shops and factories with an awning: one front for all, each in its colours.
import { CylinderGeometry, Group } from 'three';
import { movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { makeShop } from './facades';
import { addBoxes, type Look, type Looks } from './parts';

// biome-ignore format: one shop a line
export const shopLooks: Looks = {
  //                   wall       roof       awning
  restaurante:   shop('#fff0dc', '#a83a2a', '#e2483a', '🍽'),
  cafe:          shop('#f4e4cc', '#7a4a2a', '#c8743a', '☕'),
  bar:           shop('#3a4a6a', '#2a2a3a', '#ff6ab0', '🍹', addNeon),
  peixaria:      shop('#e8f4ff', '#3a6ab8', '#4a9ad8', '🍤'),
  floricultura:  shop('#fff0f6', '#e86aa0', '#ff9ad0', '💐'),
  pipoqueira:    shop('#fff2c0', '#e2483a', '#e2483a', '🍿'),
  queijaria:     shop('#f8f0d8', '#3a7ad8', '#ffcc33', '🧀'),
  geleias:       shop('#ffe8ec', '#c8203a', '#c8203a', '🫙'),
  sucos:         shop('#e8f8d8', '#4a9a3a', '#7ad84a', '🧃'),
  padaria:       shop('#f4e0c0', '#8a5a38', '#d8903a', '🍞'),
  confeitaria:   shop('#ffe0f0', '#e86aa0', '#ff9ad0', '🎂'),
  tortas:        shop('#fff0d8', '#d8703a', '#f08a2a', '🥧'),
  usina:         shop('#e8e8e0', '#6a7a8a', '#8ac04a', '🧂'),
  sorveteria:    shop('#fff0f8', '#e86aa0', '#7ad8f0', '🍦'),
  doceria:       shop('#ffe8f0', '#c84a8a', '#ff7ab0', '🍬'),
  churrasqueira: shop('#f0e0d0', '#5a3a2a', '#e8603a', '🍢'),
  costura:       shop('#e8f0ff', '#3a5ab8', '#4a8ad8', '👕'),
  cafeteria:     shop('#f0e0c8', '#5a3a2a', '#a8703a', '☕'),
  vinicola:      shop('#f0e0e8', '#7a1a3a', '#7a3aa0', '🍷'),
  molhos:        shop('#fff0e8', '#c8302a', '#d8202a', '🥫'),
  arrozeira:     shop('#f8f8f0', '#3a3a3a', '#e84a4a', '🍙'),
  fiacao:        shop('#f0f0ff', '#6a7ab8', '#ffffff', '☁️'),
  travesseiros:  shop('#e8f0ff', '#4a5a9a', '#9aa8e8', '🛏️'),
  tecelagem:     shop('#f0e0f8', '#7a4a9a', '#c87ad8', '🧵'),
  pizzaria:      shop('#fff4e0', '#3a9a4a', '#e2483a', '🍕'),
  serraria:      shop('#d8b080', '#8a5a38', '#c8903a', '🪚', addSaw),
  quartel:       shop('#8a9a6a', '#4a5a3a', '#5a6a3a', '🪖', addFlag),
};

/**
 * Keeps the colours for later and returns the look, so filling the table builds nothing yet. The
 * level is not used here. On a sandy spot buildLook puts a stilt house in place of a shop that has
 * house colours, and then addExtra does not run either.
 */
function shop(wall: string, roof: string, awning: string, emoji: string, addExtra?: (group: Group) => void): Look {
  return group => {
    makeShop(group, wall, roof, awning, emoji);
    // Runs after the front is built and adds to the same group, before buildLook bakes it all.
    addExtra?.(group);
  };
}

function addNeon(group: Group): void {
  addBox(1.7, 0.08, 0.12, '#ff5ac0', 0, 1.16, 0.86, group);
}

/**
 * The saw gets a group of its own, as whatever is to move must stay apart from the baked walls.
 */
function addSaw(group: Group): void {
  const saw = new Group();
  // With a radius of 0.35 around a height of 0.5, the disc keeps 0.15 clear of the ground.
  saw.position.set(0.9, 0.5, 0.95);
  // Upright, it still turns about the axis of its own disc.
  saw.rotation.x = Math.PI / 2;
  // Centred on the origin of saw, so that it spins in place. In three's default order of rotations
  // a turn about y comes before the tilt about x, so it follows the axis of the disc.
  addShape(new CylinderGeometry(0.35, 0.35, 0.05, 16), '#b0b8c0', 0, 0, 0, saw);
  group.add(saw);
  // The name is how the part is found again: the page test reads saw and expects it to be still in
  // the tree after baking.
  movingParts(group).saw = saw;
}

function addFlag(group: Group): void {
  // The pole runs from 1.2 to 2.8, so it rises from the building and not from the ground. The flag
  // begins at the middle of the pole, x = -0.95, and flies towards +x.
  addBoxes(group, [
    [0.08, 1.6, 0.08, '#ddd', -0.95, 2, 0.5],
    [0.5, 0.3, 0.03, '#4a7a3a', -0.7, 2.6, 0.5],
  ]);
}
