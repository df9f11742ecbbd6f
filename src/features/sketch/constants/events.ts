declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /** The selected object's opacity, a whole number from 0 to 100. */
    SET_OBJECT_OPACITY: number;
  }
}

export const SET_OBJECT_OPACITY = 'SET_OBJECT_OPACITY';
