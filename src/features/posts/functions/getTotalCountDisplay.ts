/** How many more there are than a row of pictures shows. */
export const getTotalCountDisplay = (count: number) => `+${Math.min(count, 99)}`;
