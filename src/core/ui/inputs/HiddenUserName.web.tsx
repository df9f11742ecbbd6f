interface HiddenUserNameProps {
  value: string | undefined;
  onChange?: (userName: string) => void;
}

/** Not `type="hidden"`, which password managers ignore. */
export const HiddenUserName = ({ value, onChange }: HiddenUserNameProps) =>
  value ? (
    <input
      hidden
      autoComplete="username"
      value={value}
      readOnly={!onChange}
      onChange={event => onChange?.(event.target.value)}
    />
  ) : null;
