/** Loads "NotoSansKR-Regular", "-Medium" and "-Bold". The system font is used until they are ready. */
export type LoadFonts = () => Promise<void>;
