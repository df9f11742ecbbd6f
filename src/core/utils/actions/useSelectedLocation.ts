import { useEffect } from 'react';
import { HOME_ADDRESS_SELECTED } from '@/core/storage/settings';
import { useStoredRecord } from '@/core/storage/useStoredValue';

export interface SelectedLocation {
  /** Two letters. */
  country: string;
  /** As the area picker gives them. */
  provinces?: unknown;
}

const HOME_COUNTRY = 'KR';

/** The home area that the person has picked. */
export function useSelectedLocation() {
  const [stored, setSelectedLocation] = useStoredRecord<SelectedLocation>(HOME_ADDRESS_SELECTED);
  const selectedLocation = stored?.country ? stored : { ...stored, country: HOME_COUNTRY };

  useEffect(() => {
    if (stored !== selectedLocation) setSelectedLocation(selectedLocation);
  });

  return { selectedLocation, setSelectedLocation };
}
