import { readdirSync, readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { join } from 'node:path';
import { Script } from 'node:vm';
import { bundleFolder } from './buildBundle';

/** What stack traces call the bundle. */
const NAME = 'index.android.bundle';

/** One line of a stack trace, with the file relative to the project's root. */
export interface Frame {
  file: string;
  line: number;
}

export function findBundle() {
  const folder = join(bundleFolder, '_expo/static/js/android');
  const [name, ...others] = readdirSync(folder).filter(file => file.endsWith('.js'));
  if (!name || others.length > 0) throw new Error(`Expected exactly one Android bundle in ${folder}`);
  return join(folder, name);
}

/** The Android bundle as Gradle hands it to the Hermes compiler, and the way from it back to the source files. */
export class Bundle {
  readonly script: Script;
  private readonly map: SourceMap;
  private readonly moduleIds = new Map<string, number>();

  constructor() {
    const path = findBundle();
    const code = readFileSync(path, 'utf8');
    this.script = new Script(code, { filename: NAME });
    this.map = new SourceMap(JSON.parse(readFileSync(`${path}.map`, 'utf8')));

    // Metro wraps each module: `__d(function (...) {` comes first, and `},123,[dependencies]);` with its id last.
    let firstLine = 0;
    code.split('\n').forEach((text, index) => {
      if (text.startsWith('__d(')) firstLine = index + 1;
      const id = /^\},(\d+),/.exec(text)?.[1];
      if (id) this.moduleIds.set(this.fileBetween(firstLine, index), Number(id));
    });
  }

  get files() {
    return [...this.moduleIds.keys()];
  }

  /** Metro's id for the module that a source file became. */
  moduleId(file: string): number {
    const id = this.moduleIds.get(file);
    if (id === undefined) throw new Error(`${file} is not in the Android bundle`);
    return id;
  }

  /** The frames of a stack trace that ran on the phone, innermost first. Those of Node and of the fakes are left out. */
  framesOf(stack: string): Frame[] {
    return [...stack.matchAll(/^\s+at (?:.* \()?([^\s()]+):(\d+):(\d+)\)?$/gm)].flatMap(
      ([, file = '', line, column]) => {
        if (file === NAME) return this.frameAt(Number(line), Number(column));
        return file.startsWith('src/') ? { file, line: Number(line) } : [];
      },
    );
  }

  private fileBetween(firstLine: number, lastLine: number) {
    let file = NAME;
    for (let line = lastLine; line > firstLine && file === NAME; line--) file = this.frameAt(line, Infinity).file;
    return file;
  }

  private frameAt(line: number, column: number): Frame {
    const entry = this.map.findEntry(line - 1, column - 1);
    const isMapped = 'originalSource' in entry && entry.originalSource && entry.generatedLine === line - 1;
    if (!isMapped) return { file: NAME, line };
    return { file: entry.originalSource.replace(/^\//, ''), line: entry.originalLine + 1 };
  }
}

let loaded: Bundle | undefined;

/** Read once for all phones of a test file. */
export const loadBundle = () => (loaded ??= new Bundle());
