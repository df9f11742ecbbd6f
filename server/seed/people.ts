export interface DemoPerson {
  key: string;
  id: string;
  name: string;
  /** With the country's code, without "+". None of these numbers rings anywhere. */
  phone: string;
  /** The app's key for the person's country and language. */
  language: string;
  gender: number;
  birthday: string;
  status: string;
  latitude?: number;
  longitude?: number;
}

const person = (
  key: string,
  id: string,
  name: string,
  phone: string,
  language: string,
  gender: number,
  birthday: string,
  status: string,
  at?: [latitude: number, longitude: number],
): DemoPerson => ({ key, id, name, phone, language, gender, birthday, status, latitude: at?.[0], longitude: at?.[1] });

const [MAN, WOMAN] = [1, 2];

export const demoPeople: DemoPerson[] = [
  person('emma', '5b0c9f3e-7a41-4c52-9d0e-2f6a8b1c4e01', 'Emma Clarke', '61491570006', 'en', WOMAN, '1991-04-18', 'Training on Thursday, rain or shine ⚽', [-37.766, 144.961]),
  person('minji', '9d2e4a76-18b3-4f0a-8c65-71e0d3b95a02', '김민지', '821000000101', 'ko', WOMAN, '1989-11-02', '카페 온다, 오늘도 열었어요 ☕', [37.556, 126.923]),
  person('linh', 'c7f81b25-6e90-4d3b-a217-0b94e6d85f03', 'Nguyễn Thu Linh', '84900000102', 'vi', WOMAN, '1993-07-21', 'Đà Nẵng nắng đẹp quá', [16.061, 108.227]),
  person('jack', '2a6d50e8-c39f-4b17-b4a8-9e1c7f302d04', 'Jack Clarke', '61491570156', 'en', MAN, '1995-02-09', 'On the bike', [-37.77, 144.966]),
  person('ruth', 'e4193c7b-05da-4e86-9f3c-6a8d21b7f505', 'Ruth Clarke', '61491570157', 'en', WOMAN, '1960-09-30', 'In the garden'),
  person('daniel', '71c8e2d4-9b56-4a0f-8e71-d35f0a6c9b06', 'Daniel Okafor', '61491570158', 'en', MAN, '1990-12-12', 'Goalkeeper. Baker. In that order.', [-37.768, 144.959]),
  person('seojun', '0f5ba913-4d27-4c8e-a6d2-83b7e1f49c07', '이서준', '821000000103', 'ko', MAN, '1998-05-27', '원두 볶는 중', [37.552, 126.918]),
  person('sunja', 'b83d7e60-f21c-4591-8b4e-15c09a7d6e08', '박순자', '821000000104', 'ko', WOMAN, '1943-03-15', '건강이 제일이다'),
  person('tuan', '46e0c1fa-8735-4b9d-9a5c-f07d2e83b109', 'Trần Minh Tuấn', '84900000105', 'vi', MAN, '1990-10-05', 'Đi làm về là nấu cơm'),
  person('mai', 'da92f584-3b6e-4170-b8c9-4e5a1d07c310', 'Lê Thị Mai', '84900000106', 'vi', WOMAN, '1964-01-28', 'Bà ngoại của Bin'),
  person('sofia', '8317ad5c-e04b-4f62-a39e-b6c8705d2f11', 'Sofía Herrera', '34600000107', 'es', WOMAN, '1994-08-14', 'Aprendiendo a decir “no worries”', [-37.775, 144.958]),
  person('kenji', '3ec65f09-7d18-42ab-8f50-9a2b4c71de12', '佐藤 健二', '819010000108', 'jp', MAN, '1987-06-03', '週末は山へ', [-37.781, 144.97]),
  person('omar', 'f60b28d1-a5c7-4e39-9d84-5c13e7a09b13', 'Omar Hassan', '201000000109', 'eg', MAN, '1992-03-24', 'Cairo → Melbourne', [-37.763, 144.972]),
]; // prettier-ignore

/** Friends of one another. */
export const circles = [
  ['emma', 'jack', 'ruth'],
  ['emma', 'daniel', 'sofia', 'kenji', 'omar', 'jack'],
  ['minji', 'seojun', 'sunja'],
  ['linh', 'tuan', 'mai'],
  ['emma', 'minji', 'linh'],
];

export const personByKey = (key: string): DemoPerson => {
  const found = demoPeople.find(known => known.key === key);
  if (!found) throw new Error(`Nobody in the demo is called ${key}`);
  return found;
};
