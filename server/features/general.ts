import { countryRows } from '@/core/i18n/countryRows';
import { offeredLanguages } from '@/core/i18n/languageRows';
import type { GeneralAnswer } from '@/core/network/answers/general';
import type { TranslationLanguagesAnswer } from '@/core/network/answers/profiles';
import { forAnyone, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { isRecord, type Body } from '../kernel/reading';
import { signInGuest } from './account';
import { findPerson } from './people';

/** Without a wish of the test address, the calling app is the newest there is. */
function newestVersion(call: Call): Pick<GeneralAnswer, 'version' | 'required_update' | 'required_update_message'> {
  const current = { version: call.appVersion, required_update: false, required_update_message: '' };
  const wanted = call.switches.take('newer_version', 'general', call.me);
  if (wanted === undefined) return current;
  const named = isRecord(wanted) ? wanted : { version: Number(wanted) };
  const version = Number(named.version) > 1 ? Number(named.version) : call.appVersion + 1;
  const notice = '<p>Messages open faster, and your planner now works without a connection.</p>';
  return {
    version,
    required_update: named.required_update === true,
    required_update_message: String(named.required_update_message ?? notice),
  };
}

/**
 * A token whose time is over can still be refreshed, so it counts as good here; only one that nobody knows any more
 * is reported. A guest's sign-in never goes to someone who has one: the app would forget theirs.
 */
function general(body: Body, call: Call): GeneralAnswer {
  const [person, wish] = [
    findPerson(call.db, call.me),
    (name: 'need_clear_data' | 'token_expired' | 'anonymous') => Boolean(call.switches.take(name, 'general', call.me)),
  ];
  const answer = {
    ...newestVersion(call),
    need_clear_data: wish('need_clear_data') || person?.need_clear_data === 1,
    token_expired: wish('token_expired') || (call.token !== '' && !call.caller),
  };
  return !call.caller && wish('anonymous') ? { ...answer, anonymous: signInGuest(body, call) } : answer;
}

function translationLanguages(): TranslationLanguagesAnswer {
  const languages = offeredLanguages().map(language => {
    const [name, code] = countryRows[language];
    return { id: language, code, name, language };
  });
  return { languages };
}

const generalRoutes: Routes = {
  general: forAnyone(general),
  'translation/target-translation-languages': forAnyone(translationLanguages),
};

export const generalFeature: Feature = { routes: { social: generalRoutes } };
