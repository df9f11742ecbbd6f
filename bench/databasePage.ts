import { DatabaseError, type OpenDatabase } from '@/core/platform/database/types';
import { batchOf, openMarks, readRounds, writeRounds } from '@tests/helpers/database/rounds';
import { benchDatabase } from './database.web';

const problemOf = (work: Promise<void>) =>
  work.then(
    () => 'none',
    (error: unknown) => (error instanceof DatabaseError && error.problem !== 'failed' ? error.problem : String(error)),
  );

/** What benchmarks and journeys do with a database in the browser. Failures come back as the name of their problem. */
export function databasePage(openDriver: OpenDatabase) {
  const marks = openMarks('marks', openDriver);
  return {
    benchDatabase: () => benchDatabase(openDriver),
    marks: {
      open: (takeOver = false) => problemOf(marks.open({ takeOver })),
      write: (round: number, rowSize?: number) => problemOf(marks.write(batchOf(round, rowSize))),
      /** Tells the console how far it has come. */
      writeRounds: (haltIn?: number) => void writeRounds(marks, console.log, haltIn),
      read: () => readRounds(marks),
      reset: () => problemOf(marks.reset()),
    },
  };
}
