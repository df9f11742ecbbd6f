/** Who runs this installation. The build environment says so, because it differs from one to the next. */
export const company = {
  name: process.env.EXPO_PUBLIC_COMPANY_NAME || 'VemoChat',
  /** Shown unfolded in the More tab; markup and line breaks ("\n") are drawn. */
  information: (
    process.env.EXPO_PUBLIC_COMPANY_INFORMATION ||
    '<b>VemoChat</b>\\nChat, plans and places together.\\n<actiontext>Customer Service</actiontext>'
  ).replaceAll('\\n', '\n'),
  /** In international form; without one, nothing is dialled. */
  phone: process.env.EXPO_PUBLIC_SUPPORT_PHONE || '',
};
