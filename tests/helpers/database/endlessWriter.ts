import { openLibsqlDriver } from '@/core/platform/database/libsqlDriver';
import { openMarks, writeRounds } from './rounds';

// A process of its own, for a test to kill at work: `endlessWriter.ts FILE [ROUND TO HALT IN]`.
const [, , file, haltIn] = process.argv;
// Keeps a writer that has halted alive, and ends it with the test that started it.
process.stdin.resume().on('end', () => process.exit());
await writeRounds(openMarks(file!, openLibsqlDriver), console.log, Number(haltIn));
