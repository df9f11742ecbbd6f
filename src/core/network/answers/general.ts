import type { SignInAnswer } from './account';

/** What the app asks for at every start. */
export interface GeneralAnswer {
  /** The newest build number. */
  version: number;
  need_clear_data: boolean;
  required_update: boolean;
  /** HTML. */
  required_update_message: string;
  token_expired: boolean;
  anonymous?: SignInAnswer;
}
