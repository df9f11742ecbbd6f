/*
 * Gives the text keys of a PIN screen, and up to two flags about its purpose, by the mode it was
 * opened in. The lookup hands out the shared table entry itself rather than a copy, so a caller
 * that altered it would change that mode for everyone.
 */
import type { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';

interface PinScreenTexts {
  title: string;
  description: string;
  /** A PIN is being chosen: what it is for stands below. */
  isNew?: boolean;
  /** A known PIN is asked for, which may have been forgotten. */
  isAsked?: boolean;
}

/**
 * The Record type makes the compiler refuse a mode without texts. Both change modes set neither
 * flag, so a reader gets undefined there and has to take it as false.
 */
const texts: Record<PinCodeSetupType, PinScreenTexts> = {
  TYPE_SETUP: {
    title: 'title_client_pin_code_setup',
    description: 'title_client_pin_code_setup_description',
    isNew: true,
  },
  TYPE_PAYMENT: {
    title: 'title_client_pin_code_setup_payment',
    description: 'title_client_pin_code_setup_payment_description',
    isAsked: true,
  },
  TYPE_FORGET: {
    title: 'title_client_pin_code_forget',
    description: 'title_client_pin_code_setup_forget_description',
    isNew: true,
  },
  TYPE_FORGET_FOR_PAYMENT: {
    title: 'title_client_pin_code_setup_forget',
    description: 'title_client_pin_code_setup_forget_description',
    isNew: true,
  },
  TYPE_CHANGE: {
    title: 'title_client_pin_code_setup_change',
    description: 'title_client_pin_code_setup_change_description',
  },
  TYPE_CHANGE_NEW: {
    title: 'title_client_pin_code_setup_change',
    description: 'title_client_pin_code_setup_change_new_description',
  },
  TYPE_VALIDATE: {
    title: 'title_client_pin_code_setup_validate',
    description: 'title_client_pin_code_setup_validate_description',
    isAsked: true,
  },
};

/** Nothing without a known mode. */
export const pinScreenTexts = (mode?: PinCodeSetupType): PinScreenTexts | undefined => mode && texts[mode];
