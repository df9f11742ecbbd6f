import type { VerifyCodeType } from '../constants/accountTypes';
import type { RegisterValidateRequest } from '../data/accountActions';

/** What opens the screen that sends a one-time code and asks for it. */
export interface CodeRoute {
  type: VerifyCodeType;
  /** Where the code goes: a number in international digits, or an e-mail address. */
  target: string;
  payload: {
    name?: string;
    /** The handle of the flow, from the answer to its first request. */
    verify_code: string;
    /** Of a registration: what completes it. */
    request?: RegisterValidateRequest;
  };
}

/** What a form for a number may be opened with. */
export interface NumberRoute {
  phoneCode?: string;
  phoneNumber?: string;
}
