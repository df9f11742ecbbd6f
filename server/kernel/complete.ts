/**
 * The app's record types make nearly every field optional, since it trusts no back-end. A builder returns this instead,
 * so that it has to send each field or list it in `NotSent`.
 */
export type Complete<Record, NotSent extends keyof Record = never> = Required<Omit<Record, NotSent>>;
