/** A computed price. Binary fractions alone miss by a hair: three times 1.15 would be less than 3.45. */
export const exactPrice = (price: number): number => Number(price.toFixed(6));

export const sumPrices = (prices: readonly (number | null | undefined)[]): number =>
  exactPrice(prices.reduce<number>((sum, price) => sum + (price ?? 0), 0));
