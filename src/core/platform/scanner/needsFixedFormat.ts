/**
 * Tells by maker and model whether the camera needs a fixed picture size. Without a model the
 * answer is no, whatever the maker. Listed models must match exactly, including case.
 */
const FIXED_FORMAT_MODELS = new Set([
  'SM-A235F',
  'SM-A235M',
  'SM-A235N',
  'SM-A233C',
  'SM-A2360',
  'SM-A236B',
  'SM-A236E',
  'SM-A236M',
  'SM-A236U',
  'SM-A236U1',
  'SM-S236DL',
  'SM-S237VL',
  'SM-A236V',
  'SM-S918B',
  'SM-S918B/DS',
  'SM-S9180',
  'SM-S918E',
  'SM-S918N',
  'SM-S918U',
  'SM-S918U1',
  'SM-S918W',
]);

/** These phones read codes badly in their camera's default format. */
export const needsFixedFormat = (manufacturer: string | null, model: string | null) =>
  !!model &&
  (manufacturer?.trim().toLowerCase() === 'huawei' || model.startsWith('LIO') || FIXED_FORMAT_MODELS.has(model));
