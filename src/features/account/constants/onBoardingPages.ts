import type { TextKey } from '@/core/i18n/tables';

export interface OnBoardingPageData {
  title: TextKey;
  desc: TextKey;
  image: `img_onboarding_${1 | 2 | 3 | 4 | 5}`;
  /** Has a second picture, with an invitation. */
  extraImage?: boolean;
}

/** In the order in which they are shown, which their names don't follow. */
export const onBoardingData: readonly OnBoardingPageData[] = [
  { title: 'title_onboarding_page_4_title', desc: 'title_onboarding_page_4_desc', image: 'img_onboarding_4' },
  { title: 'title_onboarding_page_5_title', desc: 'title_onboarding_page_5_desc', image: 'img_onboarding_5' },
  { title: 'title_onboarding_page_1_title', desc: 'title_onboarding_page_1_desc', image: 'img_onboarding_1' },
  { title: 'title_onboarding_page_3_title', desc: 'title_onboarding_page_3_desc', image: 'img_onboarding_2' },
  {
    title: 'title_onboarding_page_2_title',
    desc: 'title_onboarding_page_2_desc',
    image: 'img_onboarding_3',
    extraImage: true,
  },
];
