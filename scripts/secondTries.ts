import { appendFileSync } from 'node:fs';
import type { Reporter, TestCase } from 'vitest/node';

/** Writes down which tests passed only at their second try. Vitest's own report doesn't tell. */
export default class SecondTries implements Reporter {
  onTestCaseResult(test: TestCase) {
    if (test.diagnostic()?.flaky) appendFileSync('test-results/secondTries.txt', `${test.fullName}\n`);
  }
}
