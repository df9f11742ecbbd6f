let readOwnPhone: () => string | null | undefined = () => undefined;

/** The account feature registers here how to read the signed-in person's number (digits, no "+"). */
export function registerOwnPhone(read: typeof readOwnPhone) {
  readOwnPhone = read;
}

export const getOwnPhone = () => readOwnPhone();
