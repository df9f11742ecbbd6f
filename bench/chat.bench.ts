// The messenger's own roads, from client to client. Clients without a screen are loaded through Vitest.
import { startVitest, type UserWorkspaceConfig } from 'vitest/node';
import config from '../vitest.config';

const [node] = config.test!.projects as [UserWorkspaceConfig];

const run = await startVitest(
  'test',
  [],
  {
    config: false,
    run: true,
    watch: false,
    include: ['bench/chatClients.ts'],
    setupFiles: config.test!.setupFiles,
    testTimeout: 300_000,
    pool: 'forks',
    execArgv: ['--expose-gc'],
    disableConsoleIntercept: true,
    reporters: [
      { onTestCaseResult: test => test.result().errors?.forEach(error => console.error(error.stack ?? error)) },
    ],
  },
  { define: config.define, resolve: node.resolve },
);
const isGood = run.state.getCountOfFailedTests() === 0 && run.state.getFiles().length > 0;
await run.close();
process.exit(isGood ? 0 : 1);
