import { flag, number, orElse, record, text, type Decoded } from '../shapes';
import { SignInAnswer } from './account';

/** Requested at every app start. */
export const GeneralAnswer = record(
  {
    /** The newest build number. */
    version: orElse(number, 0),
  },
  {
    need_clear_data: flag,
    required_update: flag,
    /** HTML. */
    required_update_message: text,
    token_expired: flag,
    anonymous: SignInAnswer,
  },
);
export type GeneralAnswer = Decoded<typeof GeneralAnswer>;
