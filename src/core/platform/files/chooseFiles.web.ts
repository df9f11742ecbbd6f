import { withType } from './withType';

interface Choice {
  /** MIME types. */
  accept?: string;
  multiple?: boolean;
  /** Opens the camera where the browser can. */
  capture?: string;
}

/** Opens the browser's file chooser, which requires a user gesture. Resolves with an empty list on cancel. */
export function chooseFiles({ accept = '', multiple = false, capture }: Choice): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple, hidden: true });
  if (capture) input.setAttribute('capture', capture);
  document.body.append(input);
  return new Promise(resolve => {
    const end = () => {
      input.remove();
      resolve(Array.from(input.files ?? [], withType));
    };
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    input.click();
  });
}
