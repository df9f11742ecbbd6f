import { countryDatas } from '@/core/i18n/countries';
import type { Translate } from '@/core/i18n/i18n';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import type { FilterKind, PeopleFilter } from '../constants/peopleFilter';
import { getFilterDataList, getSectionTitle } from '../functions/filterChoices';

/** Undefined takes the filter away. */
export type ApplyFilter = <Kind extends FilterKind>(kind: Kind, value: PeopleFilter[Kind]) => void;

function chooseCountries(filter: PeopleFilter, apply: ApplyFilter) {
  const chosen = filter.NATIONAL?.length ? filter.NATIONAL : [DEFAULT_ALL_ID, ...countryDatas.map(({ code }) => code)];
  navigate(ScreenConstant.CHOOSE_COUNTRY, {
    code: chosen,
    global: true,
    multiSelect: true,
    callback: codes => apply('NATIONAL', codes.includes(DEFAULT_ALL_ID) ? undefined : codes.map(String)),
  });
}

/** Asks for the new value of one filter. Closing the sheet changes nothing. */
export function chooseFilter(kind: FilterKind, filter: PeopleFilter, t: Translate, apply: ApplyFilter): void {
  if (kind === 'NATIONAL') {
    chooseCountries(filter, apply);
    return;
  }
  const datas = getFilterDataList(kind, t);
  const chosen = new Set<unknown>([filter[kind] ?? DEFAULT_ALL_ID].flat());
  const sheet = {
    title: getSectionTitle(kind, t),
    datas,
    buttonName: t('btn_app_apply'),
    itemsSelected: datas.filter(({ id }) => chosen.has(id)),
  };
  if (kind === 'DISTANCE') {
    openActionSheet({
      ...sheet,
      type: MyModalType.RADIO,
      onPress: choice => apply(kind, !choice || choice.id === DEFAULT_ALL_ID ? undefined : Number(choice.id)),
    });
    return;
  }
  openActionSheet({
    ...sheet,
    type: MyModalType.CHECKBOX,
    onSelected(choices, isAll) {
      const ids = choices.map(({ id }) => id).filter(id => id !== DEFAULT_ALL_ID);
      if (kind === 'GENDER') apply(kind, isAll ? undefined : ids.map(Number));
      else apply(kind, isAll ? undefined : ids.map(String));
    },
  });
}
