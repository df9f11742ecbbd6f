/** The colours that a person can give a status. */
export const STATUS_COLORS = [
  '#D20100',
  '#FB8500',
  '#945E22',
  '#666666',
  '#7AB342',
  '#60C5BD',
  '#00447E',
  '#AA47BE',
] as const;
