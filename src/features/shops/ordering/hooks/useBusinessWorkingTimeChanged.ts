import { useState } from 'react';
import type { BusinessModel } from '@/core/network/answers/business';
import { useAppSelector } from '@/core/store/store';
import { getDate } from '@/core/utils/dates';
import { myBusinessSelector } from '@/features/shops/business/data/selectors';
import type { OpenRange } from '../functions/dateRanges';

function hoursOf(business?: BusinessModel): OpenRange {
  if (!business) return {};
  const { start_time, end_time } = business.current_working_time ?? {};
  return { fromDate: getDate(start_time), toDate: getDate(end_time) };
}

/** The hours in which one of the person's businesses is open now. Without any, they began and ended when it was read. */
export function useBusinessWorkingTimeChanged(businessId?: string): OpenRange {
  const business = useAppSelector(myBusinessSelector(businessId));
  const [state, setState] = useState(() => ({ business, hours: hoursOf(business) }));
  if (state.business !== business) setState({ business, hours: hoursOf(business) });
  return state.hours;
}
