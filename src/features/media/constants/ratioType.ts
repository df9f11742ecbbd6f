/** Width over height. The picker's `aspectRatio` is the other way round. */
export enum RatioType {
  TYPE_1_1 = 1,
  TYPE_3_1 = 3,
  TYPE_4_5 = 0.8,
  TYPE_5_2 = 2.5,
  TYPE_16_9 = 1.7777777777777777,
  TYPE_19_4 = 4.75,
}

export const getImageSize = (ratio: RatioType, width = 1000) => ({ width, height: width / ratio });
