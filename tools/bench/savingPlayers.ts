// Players who do nothing but save their farms, for `bench server`.
import { randomBytes } from 'node:crypto';
import { Agent, request } from 'node:http';

/** Saves once; gives the milliseconds until the server has answered. */
export type Save = () => Promise<number>;

export function makePlayers(count: number, port: number, state: string): Save[] {
  const agent = new Agent({ keepAlive: true });
  return Array.from({ length: count }, (_, player) => {
    const headers = {
      Cookie: `farmer=${randomBytes(32).toString('base64url')}`,
      'X-Forwarded-For': `198.18.${player >> 8}.${player & 255}`,
    };
    let rev = 0;
    return async () => {
      const start = performance.now();
      // What is played moves all that comes after it in the save: a database must not find half of it unchanged.
      const played = '.'.repeat(rev % 50);
      const body = `{"name":"Fazenda ${player}","base":${rev},"played":"${played}","state":${state}}`;
      rev = await put({ agent, port, path: `/api/farms/fazenda-${player}`, headers }, body);
      return performance.now() - start;
    };
  });
}

/** The new revision. */
function put(where: object, body: string): Promise<number> {
  return new Promise((resolve, reject) => {
    const asking = request({ ...where, method: 'PUT' }, response => {
      const parts: string[] = [];
      response.setEncoding('utf8').on('data', part => parts.push(part));
      response.on('end', () => {
        if (response.statusCode === 200) resolve(JSON.parse(parts.join('')).rev);
        else reject(new Error(`A save was answered with ${response.statusCode}.`));
      });
    });
    asking.on('error', reject);
    asking.end(body);
  });
}
