import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { openDatabase } from '@/core/platform/database';
import { driverCases } from './driverCases';

const folder = mkdtempSync(join(tmpdir(), 'database-'));
afterAll(() => rmSync(folder, { recursive: true }));

test.each(Object.entries(driverCases))('%s', async (_, run) => {
  await run({
    openDriver: openDatabase,
    name: join(folder, 'cases.db'),
    check: (holds, what) => expect(holds, what).toBe(true),
  });
});
