/** The operator of this installation, from the build environment. */
export const company = {
  name: process.env.EXPO_PUBLIC_COMPANY_NAME || 'VemoChat',
  /** The legal notice: representative, registration numbers, addresses. Line breaks are written "\n". */
  details: (process.env.EXPO_PUBLIC_COMPANY_DETAILS ?? '').replaceAll('\\n', '\n'),
  /** In international form; without one, nothing is dialled. */
  phone: process.env.EXPO_PUBLIC_SUPPORT_PHONE || '',
};

/** The company text on the More tab: the operator's details, with labels in the table's language. */
export const aboutCompany = (purpose: string, customerService: string) =>
  [`<b>${company.name}</b>`, purpose, company.details, `<actiontext>${customerService}</actiontext>`]
    .filter(Boolean)
    .join('\n');
