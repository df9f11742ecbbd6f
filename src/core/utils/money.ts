/** Adds up prices. Binary fractions alone miss by a hair: three times 1.15 would be less than 3.45. */
export const sumPrices = (prices: readonly (number | null | undefined)[]): number =>
  Number(prices.reduce<number>((sum, price) => sum + (price ?? 0), 0).toFixed(6));
