import { safeFileName } from '@/core/utils/files';
import { uuid } from '@/core/utils/identity';

/** A place that nothing else has, where a file can still bear its own name. */
export const freshAddress = (folder: string, name: string) => `${folder}/${uuid()}/${safeFileName(name)}`;
