import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Their files take minutes, however short they are. Begun last, they would keep one core busy while the others wait. */
const LONG = /\/tests\/(sim|phone)\/|\/(badRequests|hardTimes|android)\.test/;

/** Vitest's own order goes project by project, and by the size of the files until it has seen them run. */
export default class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files);
    const isLong = ({ moduleId }: TestSpecification) => LONG.test(moduleId);
    return [...sorted.filter(isLong), ...sorted.filter(file => !isLong(file))];
  }
}
