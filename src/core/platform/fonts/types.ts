/** Brings the app's three faces, "NotoSansKR-Regular", "-Medium" and "-Bold". Until then the system's face stands in. */
export type LoadFonts = () => Promise<void>;
