import { BaseSequencer, type TestSpecification } from 'vitest/node';

/**
 * These take minutes, however short their files are; the first of all take longest. Begun last, they would keep one core
 * busy while the others wait.
 */
const LONG = [/\/sim\/chats/, /\/tests\/(sim|phone)\/|\/(badRequests|hardTimes|android)\.test/, /./];

/** Vitest's own order goes project by project, and by the size of the files until it has seen them run. */
export default class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    const rankOf = ({ moduleId }: TestSpecification) => LONG.findIndex(name => name.test(moduleId));
    return sorted.sort((a, b) => rankOf(a) - rankOf(b));
  }
}
