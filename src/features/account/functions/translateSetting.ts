/** What the server translates for a person in one chat. What is absent is off. */
export interface TranslateSetting {
  /** Without it, nothing is translated there. */
  apply_translate_message?: boolean | null;
  apply_translate_sent_message?: boolean | null;
  apply_translate_received_message?: boolean | null;
}
