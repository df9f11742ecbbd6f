import { useEffect, useState } from 'react';
import { sounds } from '@/core/platform/sounds';
import { getAudioSource } from '../functions/soundPreview';

/** Plays what is being chosen. A tap on the next one follows soon, and then only that one should be heard. */
export function useSoundPreview() {
  const [preview, setPreview] = useState<string>();
  useEffect(() => {
    const file = getAudioSource(preview);
    if (!file) return undefined;
    const start = setTimeout(() => sounds.play(file), 100);
    return () => {
      clearTimeout(start);
      sounds.stop();
    };
  }, [preview]);
  return setPreview;
}
