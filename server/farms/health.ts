// Whether the server does what it is there for: to keep what is played. Only a write tells. A full disk still reads, and
// what is short finds room where no farm does.
import { type Answer, refuse } from '../http';
import { logFailure } from '../log';
import type { Database } from '../store/database';

/** Milliseconds for which an answer holds: nobody keeps the disk busy by asking. */
const answerLife = 1000;

/** Bytes, as many as a farm that has been played for long. */
const usualFarm = 60_000;

export function watchHealth(database: Database): () => Promise<Answer> {
  let answering: Promise<Answer> | undefined;
  const forget = (): void => {
    answering = undefined;
  };
  return () => {
    answering ??= tryWrite(database).finally(() => setTimeout(forget, answerLife).unref());
    return answering;
  };
}

async function tryWrite(database: Database): Promise<Answer> {
  try {
    await database.write(
      { sql: 'INSERT INTO health (filling) VALUES (zeroblob(?))', args: [usualFarm] },
      { sql: 'DELETE FROM health WHERE id < (SELECT max(id) FROM health)' },
    );
    return { status: 200, body: { well: true } };
  } catch (error) {
    logFailure('health', error);
    return refuse(503, 'nothing can be saved');
  }
}
