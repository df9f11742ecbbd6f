import { useState } from 'react';
import { getProvinceListData } from '@/core/utils/regions';
import type { District, Province } from '@/core/utils/regionTree';
import { isDeepEqual } from '@/core/utils/values';
import {
  putProvince,
  selectWhole,
  toggleDistrict,
  toggleProvince,
  WHOLE_COUNTRY,
  type AreaSelection,
} from '../functions/areaSelection';

/** What is chosen within a country. Another country, or other `provinces` to start from, begin anew. */
export function useAreaSelection(provinces: AreaSelection, country: string) {
  const tree = getProvinceListData(country);
  const [state, setState] = useState({ provinces, country, selection: provinces ?? WHOLE_COUNTRY });
  const onUpdateProvinceList = (selection: AreaSelection) => setState(before => ({ ...before, selection }));

  if (country !== state.country || provinces !== state.provinces) {
    // A stored area is read anew as a new object, which must not undo what has been ticked since.
    const isSameStart = isDeepEqual(provinces, state.provinces);
    const kept = country === state.country ? state.selection : WHOLE_COUNTRY;
    setState({ provinces, country, selection: isSameStart ? kept : (provinces ?? WHOLE_COUNTRY) });
  }

  return {
    SelectAddressData: tree,
    provinceListSelected: state.selection,
    onUpdateProvinceList,
    onUpdateSelectedProvince: (province: Province, needToggle = false) =>
      onUpdateProvinceList((needToggle ? toggleProvince : putProvince)(state.selection, province, tree)),
    onSelectProvince: (province: Province) => onUpdateProvinceList(selectWhole(province)),
    onUpdateSelectedDistrict: (province: Province, district: District) =>
      onUpdateProvinceList(toggleDistrict(state.selection, province, district)),
  };
}
