const SHOWN_DIGITS = 3;

/** Stars all but the last digits of "(+84) 90-123-4567". A number without such a prefix isn't shown at all. */
export function maskPhone(phone: string | null | undefined): string {
  const [, prefix, rest] = /^(\(\+\d+\))(.*)$/s.exec(phone ?? '') ?? [];
  if (!prefix || rest === undefined) return '';
  let left = rest.replace(/\D/g, '').length;
  return prefix + rest.replace(/\d/g, digit => (left-- > SHOWN_DIGITS ? '*' : digit));
}

/** Stars all that stands before the domain. */
export function maskEmail(email: string | null | undefined): string {
  if (!email) return '';
  const at = email.slice(0, -1).lastIndexOf('@');
  return at < 1 ? email : '*'.repeat(at) + email.slice(at);
}
