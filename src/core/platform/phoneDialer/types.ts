export interface PhoneDialer {
  /** Opens the dialler with the number filled in; the person places the call. False when the device has no dialler. */
  openSystemDialer(number: string): Promise<boolean>;
}
