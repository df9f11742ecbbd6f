import { startVitest, type TestModule, type UserWorkspaceConfig } from 'vitest/node';
import config from '../vitest.config';

const [node] = config.test!.projects as [UserWorkspaceConfig];

/** Runs a benchmark that needs clients without a screen, which are loaded through Vitest. Ends the process. */
export async function runWithClients(file: string) {
  const errors: { message: string; stack?: string }[] = [];

  const run = await startVitest(
    'test',
    [],
    {
      config: false,
      run: true,
      watch: false,
      include: [file],
      setupFiles: config.test!.setupFiles,
      testTimeout: 300_000,
      // Loading a client can take longer than the default on a busy machine.
      hookTimeout: 300_000,
      pool: 'forks',
      execArgv: ['--expose-gc'],
      disableConsoleIntercept: true,
      reporters: [
        {
          // Besides a test, an import or a hook can fail, or the worker can die. Figures are missing then, so say why.
          onTestRunEnd(modules, unhandled) {
            const ofTests = (module: TestModule) =>
              [...module.children.allTests()].flatMap(test => test.result().errors ?? []);
            errors.push(...unhandled, ...modules.flatMap(module => [...module.errors(), ...ofTests(module)]));
          },
        },
      ],
    },
    { define: config.define, resolve: node.resolve },
  );
  for (const { stack, message } of errors) console.error(`${message}\n${stack ?? ''}`);
  const isGood = errors.length === 0 && run.state.getFiles().length > 0;
  await run.close();
  process.exit(isGood ? 0 : 1);
}
