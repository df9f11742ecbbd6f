import { END_POINT } from '.';

/** Asks one of the local back-end's test addresses. Rejects if it refuses, and with any other back-end. */
export async function askLocalBackEnd<Answer>(path: string, body: object): Promise<Answer> {
  const response = await fetch(`${END_POINT.API_URL}/test/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  const { code, data } = (await response.json()) as { code: number; data: Answer };
  if (code !== 200) throw new Error(`The local back-end answered with ${code}`);
  return data;
}
