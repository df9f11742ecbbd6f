/**
 * Holds the fixed lists of banks and securities companies, in the order in which they are shown.
 * Each record's icon is a file name made from the picture's name, so "bank-sun" becomes
 * "bank-sun.svg"; an id must stay as it is once accounts refer to it.
 */
const bank = (id: string, name: string, picture: string) => ({ id, name, icon: `${picture}.svg` });

/** None of them exists. */
export const banks = [
  bank('bank-1', '온빛은행', 'bank-sun'),
  bank('bank-2', '도담은행', 'bank-tree'),
  bank('bank-3', '새봄저축은행', 'bank-flower'),
  bank('bank-4', '해온상호금융', 'bank-wave'),
  bank('bank-5', 'Ngân hàng Sen Trắng', 'bank-lotus'),
  bank('bank-6', 'Ngân hàng Sao Mai', 'bank-star'),
  bank('bank-7', 'Ngân hàng Cầu Mây', 'bank-bridge'),
  bank('bank-8', 'Merri Creek Mutual', 'bank'),
  bank('bank-9', 'Southern Tide', 'bank-anchor'),
  bank('bank-10', 'Wattle & Gum', 'bank-leaf'),
  bank('bank-11', 'Bluehill Savings', 'bank-hills'),
  bank('bank-12', 'Latchkey', 'bank-key'),
];

export const securitiesCompanies = [
  bank('securities-1', '가람솔증권', 'bank-chart'),
  bank('securities-2', 'Kitefield Securities', 'bank-kite'),
];
