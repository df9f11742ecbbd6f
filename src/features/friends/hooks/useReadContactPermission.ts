import { useState } from 'react';
import { getContactGrantedState, saveContactGrantedState } from '@/core/storage/settings';
import { isGrantedReadContactPermission, requestReadContactPermission } from '@/core/utils/actions/permissions';
import { useDidMount } from '@/core/utils/hooks/useDidMount';

/** Whether the contact book may be read: what is known from the last time, and soon what holds now. */
export function useReadContactPermission() {
  const [isGranted, setIsGranted] = useState(() => getContactGrantedState() ?? false);

  const keep = (granted: boolean) => {
    saveContactGrantedState(granted);
    setIsGranted(granted);
  };
  const checkGranted = async () => keep(await isGrantedReadContactPermission().catch(() => false));
  const requestPermission = async () => keep(await requestReadContactPermission(true, true));

  useDidMount(() => void checkGranted());
  return { isGranted, checkGranted, requestPermission };
}
