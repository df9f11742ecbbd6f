import type { Sentences } from '../sentences';

export const de: Partial<Sentences> = {
  forbidden: 'Das geht hier nicht.',
  not_found: 'Das gibt es nicht mehr.',
  sign_in_needed: 'Bitte melde dich neu an.',
  failed: 'Bei uns ist etwas schiefgegangen. Bitte versuche es noch einmal.',
  path_unknown: 'Das ist noch nicht verfügbar.',
  too_many_tries: 'Zu viele Versuche. Bitte warte zehn Minuten.',
  account_unknown: 'Zu dieser Nummer gibt es kein Konto. Möchtest du dich registrieren?',
  account_exists: 'Diese Nummer hat schon ein Konto. Melde dich an oder setze dein Passwort zurück.',
  account_and_name_unknown: 'Kein Konto passt zu diesem Namen und dieser Nummer oder Adresse.',
  password_wrong: 'Das Passwort stimmt nicht.',
  phone_invalid: 'Das ist keine gültige Nummer für das gewählte Land.',
  code_expired: 'Der Code ist abgelaufen. Bitte fordere einen neuen an.',
  code_wrong: 'Der Code stimmt nicht. Bitte prüfe ihn noch einmal.',
  flow_expired: 'Das hat zu lange gedauert. Bitte beginne von vorn.',
  pin_wrong: 'Der PIN-Code stimmt nicht.',
  task_ready: 'Zu erledigen',
  task_in_progress: 'In Arbeit',
  task_done: 'Erledigt',
};
