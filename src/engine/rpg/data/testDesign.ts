// For tests: the second game's design, which isn't in the build that tests run in. In a test file:
//
//     vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));
import rpgData from '../../../../games/farol/design/rpg.json';

export async function withDesign(whole: () => Promise<unknown>): Promise<object> {
  return { ...((await whole()) as object), rpgData };
}
