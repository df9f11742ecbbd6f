import { useEffect, useRef } from 'react';
import { useSearchEventByTitle } from './useSearchEventByTitle';

type Timer = ReturnType<typeof setTimeout>;

/** Searches once the typing has paused. */
const PAUSE = 2000;
/** Nobody who ignores the suggestions should have to look at them for longer. */
const SHOWN_FOR = 15_000;

export function useTitleSuggestions() {
  const { eventSearchList, setEventSuggestionList, searchEventByTitle } = useSearchEventByTitle();
  const search = useRef<Timer>(undefined);
  const hiding = useRef<Timer>(undefined);

  const hold = () => clearTimeout(hiding.current);
  const clear = () => {
    clearTimeout(search.current);
    hold();
    setEventSuggestionList([]);
  };
  const hideLater = () => {
    hold();
    hiding.current = setTimeout(() => setEventSuggestionList([]), SHOWN_FOR);
  };
  useEffect(
    () => () => {
      clearTimeout(search.current);
      clearTimeout(hiding.current);
    },
    [],
  );

  return {
    suggestions: eventSearchList,
    /** Call it with every change of the title. */
    look(keyword: string, event_type: string | null | undefined) {
      if (!keyword) return clear();
      clearTimeout(search.current);
      search.current = setTimeout(() => void searchEventByTitle({ keyword, event_type }), PAUSE);
      hideLater();
    },
    clear,
    /** While a finger is on the list, it stays. */
    hold,
    hideLater,
  };
}
