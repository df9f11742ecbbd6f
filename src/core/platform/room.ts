/** Removes files that can be had again. Resolves to whether there were any. */
type MakeRoom = () => Promise<boolean>;

let makeRoom: MakeRoom = async () => false;
let making: Promise<boolean> | undefined;

/** The media feature registers here what the app can do without. */
export const onDiskFull = (handler: MakeRoom) => void (makeRoom = handler);

/** Browsers name the error; Android and the database only say it in the message. */
export const isDiskFull = (error: unknown) =>
  /QuotaExceeded|disk quota|disk is full|ENOSPC|No space left/i.test(String(error));

/** Makes room if there is none for what `write` stores, and calls it again. */
export async function withRoom<T>(write: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await write();
    } catch (error) {
      if (!isDiskFull(error)) throw error;
      making ??= makeRoom()
        .catch(() => false)
        .finally(() => (making = undefined));
      if (!(await making)) throw error;
    }
  }
}
