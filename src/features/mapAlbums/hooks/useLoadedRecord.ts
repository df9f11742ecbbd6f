import { useState } from 'react';
import { asFailure } from '@/core/network/failure';
import { ScreenStateType, type ScreenState } from '@/core/ui/lists/screenStates';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';

/** A record that a screen loads by its id, and then only shows. */
export function useLoadedRecord<T>(id: string, load: (id: string) => Promise<T>) {
  const [loaded, setLoaded] = useState<{ id: string; record?: T; message?: string }>({ id });
  async function fetchRecord() {
    try {
      setLoaded({ id, record: await load(id) });
    } catch (error) {
      setLoaded({ id, message: asFailure(error).message });
    }
  }
  useEffectFetchApi(fetchRecord, [id]);
  const retry = () => {
    setLoaded({ id });
    void fetchRecord();
  };

  // An answer that was asked for with another id may arrive last.
  const { record, message } = loaded.id === id ? loaded : {};
  let screenState: ScreenState = { type: ScreenStateType.LOADING };
  if (record) screenState = { type: ScreenStateType.CONTENT };
  else if (message !== undefined) screenState = { type: ScreenStateType.ERROR, message };
  return { record, screenState, retry };
}
