/** Removes files that can be had again. Resolves to whether there were any. */
type MakeRoom = () => Promise<boolean>;

let makeRoom: MakeRoom = async () => false;
let making: Promise<boolean> | undefined;

/** Looking through a thousand photos takes seconds, and on a full disk each write would wait for that. */
const PAUSE = 10_000;
let nothingLeftUntil = 0;

/** The media feature registers here what the app can do without. */
export function onDiskFull(handler: MakeRoom) {
  makeRoom = handler;
  nothingLeftUntil = 0;
}

/** Browsers name the error; Android and the database only say it in the message. */
export const isDiskFull = (error: unknown) =>
  /QuotaExceeded|disk quota|disk is full|ENOSPC|No space left/i.test(String(error));

/** Whether a failed write is worth another try: the disk was full, and room has been made. */
async function hasMadeRoom(error: unknown): Promise<boolean> {
  if (!isDiskFull(error) || performance.now() < nothingLeftUntil) return false;
  making ??= makeRoom()
    .catch(() => false)
    .then(isMade => {
      making = undefined;
      if (!isMade) nothingLeftUntil = performance.now() + PAUSE;
      return isMade;
    });
  return making;
}

/** Makes room if there is none for what `write` stores, and calls it again. */
export async function withRoom<T>(write: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await write();
    } catch (error) {
      if (!(await hasMadeRoom(error))) throw error;
    }
  }
}
