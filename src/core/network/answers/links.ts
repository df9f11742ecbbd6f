import { record, text, type Decoded } from '../shapes';

export const DynamicLinkAnswer = record({}, { dynamic_link: text });
export type DynamicLinkAnswer = Decoded<typeof DynamicLinkAnswer>;
