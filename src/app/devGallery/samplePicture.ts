/** A small picture that needs no server. */
export const samplePicture = (sky: string) =>
  `data:image/svg+xml;charset=utf-8,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300" preserveAspectRatio="none"><rect width="400" height="300" fill="${sky}"/><circle cx="290" cy="90" r="36" fill="#FAD200"/><path d="M0 300l140-150 100 100 60-54 100 104z" fill="#00A379"/></svg>`,
  )}`;
