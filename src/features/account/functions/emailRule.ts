import i18n from '@/core/i18n/i18n';
import type { FieldRule } from '@/core/utils/formRules';

/** What the web's own e-mail fields accept. */
const EMAIL = /^[\w.!#$%&'*+/=?^`{|}~-]+@[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?(?:\.[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?)*$/i;

/** Tells an address from a number. Also "ann+chat@post.info" can be given to an account, and is no phone number. */
export const isAddress = (target: string) => target.includes('@');

/** An empty field passes: what then happens is for the server to say. */
export const yupEmail = (): FieldRule => email => !email || EMAIL.test(email) || i18n.t('invalid_email_format');
