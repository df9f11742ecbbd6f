/*
 * Holds the Portuguese wording of sentences shown to people, as a plain table from key to text,
 * without placeholders or logic.
 */
import type { Sentences } from '../sentences';

/**
 * `Partial` lets keys be absent, so whoever looks one up must be ready for undefined:
 * `bad_request` and `too_long`, which refusals elsewhere use, have no entry here.
 */
export const pt: Partial<Sentences> = {
  forbidden: 'Não é possível fazer isto aqui.',
  not_found: 'Isto já não existe.',
  sign_in_needed: 'Inicie sessão novamente.',
  failed: 'Algo correu mal do nosso lado. Tente novamente.',
  path_unknown: 'Isto ainda não está disponível.',
  too_many_tries: 'Demasiadas tentativas. Aguarde dez minutos.',
  account_unknown: 'Não existe conta com este número. Quer registar-se?',
  account_exists: 'Este número já tem conta. Inicie sessão ou recupere a palavra-passe.',
  account_and_name_unknown: 'Nenhuma conta corresponde a este nome e a este número ou e-mail.',
  password_wrong: 'A palavra-passe não está correta.',
  phone_invalid: 'Este número não é válido para o país escolhido.',
  code_expired: 'O código expirou. Peça um novo.',
  code_wrong: 'O código não está correto. Verifique e tente de novo.',
  flow_expired: 'Demorou demasiado. Comece de novo.',
  pin_wrong: 'O código PIN não está correto.',
  task_ready: 'A fazer',
  task_in_progress: 'Em andamento',
  task_done: 'Concluída',
};
