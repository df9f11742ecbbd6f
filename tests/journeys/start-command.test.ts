import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from '@playwright/test';

test('one command leads to a page on which the demo people can sign in', async ({ page }) => {
  const folder = mkdtempSync(join(tmpdir(), 'vemochat-start-'));
  const start = ['--import', 'tsx', 'scripts/start.ts'];
  const env = { ...process.env, PORT: '0', DATA_DIR: folder };
  const command = spawn(process.execPath, start, { stdio: ['ignore', 'pipe', 'inherit'], env });
  let printed = '';
  command.stdout.on('data', text => (printed += text));
  try {
    await expect
      .poll(() => printed, { timeout: 120_000 })
      .toMatch(/runs at http:\S+[\s\S]*\+\d+ +\S+ +\(Emma Clarke\)/);
    await page.goto(/http:\S+/.exec(printed)![0]);
    await expect(page).toHaveTitle('VemoChat');
    await expect(page.getByRole('button').first()).toBeVisible();

    // A second start by mistake would have another app to build, and must leave the first one's alone.
    const changed = { ...env, EXPO_PUBLIC_TOVIK_SUPPORT_URL: 'https://example.org' };
    const second = spawnSync(process.execPath, start, { encoding: 'utf8', env: changed });
    expect(second).toMatchObject({ status: 1, stdout: '', stderr: expect.stringContaining('already runs') });
  } finally {
    command.kill();
    await once(command, 'exit');
    rmSync(folder, { recursive: true, force: true });
  }
});
