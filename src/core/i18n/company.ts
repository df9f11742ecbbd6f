/** Who runs this installation. The build environment says so, because it differs from one to the next. */
export const company = {
  name: process.env.EXPO_PUBLIC_COMPANY_NAME || 'VemoChat',
  /** What the law wants to be told: representative, numbers, addresses. Line breaks are written "\n". */
  details: (process.env.EXPO_PUBLIC_COMPANY_DETAILS ?? '').replaceAll('\\n', '\n'),
  /** In international form; without one, nothing is dialled. */
  phone: process.env.EXPO_PUBLIC_SUPPORT_PHONE || '',
};

/** The text that the More tab unfolds: names and numbers of the installation, in words of the table's language. */
export const aboutCompany = (purpose: string, customerService: string) =>
  [`<b>${company.name}</b>`, purpose, company.details, `<actiontext>${customerService}</actiontext>`]
    .filter(Boolean)
    .join('\n');
