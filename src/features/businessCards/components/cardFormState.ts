import type { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import type { CardForm } from '../functions/cardForm';

/** The form that the sections of a card share. */
export type CardFormState = ReturnType<typeof useCheckedForm<CardForm>>;
