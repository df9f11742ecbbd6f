import i18n from '@/core/i18n/i18n';
import type { FilterMode } from './records';
import { AppFilterType } from './tools';

/** The filters that the panel offers, in its order. */
export const filterData: readonly FilterMode[] = [
  { type: AppFilterType.NONE, title: i18n.t('title_sketch_note_filter_none') },
  {
    type: AppFilterType.SEPIA,
    title: i18n.t('title_sketch_note_filter_sepia'),
    color: 'rgba(112, 66, 20, 0.4)',
    blendMode: 'overlay',
  },
  {
    type: AppFilterType.VINTAGE,
    title: i18n.t('title_sketch_note_filter_vintage'),
    color: 'rgba(243, 228, 204, 0.3)',
    blendMode: 'softLight',
  },
  {
    type: AppFilterType.COOL,
    title: i18n.t('title_sketch_note_filter_cool'),
    color: 'rgba(0, 70, 255, 0.3)',
    blendMode: 'softLight',
  },
  {
    type: AppFilterType.WARM,
    title: i18n.t('title_sketch_note_filter_warm'),
    color: 'rgba(255, 165, 0, 0.3)',
    blendMode: 'overlay',
  },
  {
    type: AppFilterType.FADE,
    title: i18n.t('title_sketch_note_filter_fade'),
    color: 'rgba(230, 230, 230, 0.25)',
    blendMode: 'lighten',
  },
  {
    type: AppFilterType.MOODY,
    title: i18n.t('title_sketch_note_filter_moody'),
    color: 'rgba(0, 0, 0, 0.4)',
    blendMode: 'multiply',
  },
];
