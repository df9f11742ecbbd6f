/** A page's heading and paragraphs. */
export type PageText = readonly [title: string, ...paragraphs: string[]];

/** By service and path. */
export const englishPages: Record<string, PageText> = {
  'social/general-terms': [
    'Terms of use',
    'This is the local back-end of VemoChat. It runs on your own computer, for trying out and for building the app.',
    'What you write here stays in a folder on this computer. Nothing is sent anywhere else.',
    'Be kind to one another. Don’t share what isn’t yours to share.',
  ],
  'social/policy': [
    'Privacy policy',
    'The server keeps your name, your number, your messages and the pictures that you send, so that your devices can show them.',
    'Your password never leaves your device as you type it. Your position is kept only if you share it, and goes when you take it back.',
    'Delete your account in the settings, and 30 days later everything that names you is gone.',
  ],
  'social/personal-information-handling-terms': [
    'How personal information is handled',
    'Collected: name, phone number, and what you add to your profile.',
    'Used: to sign you in, and to let your friends find you in the way that your privacy settings allow.',
    'Kept: until you delete your account.',
  ],
  'social/support-center': [
    'Help',
    'A message shows a warning sign? It hasn’t been sent yet. It goes out by itself as soon as there is a connection.',
    'You have changed your phone? Sign in with your number and password: your chats are there again.',
  ],
  'social/delete-account-terms': [
    'Before you delete your account',
    'Your account is closed at once and removed for good after 30 days. Sign in within that time, and it is yours again.',
    'Messages that you have sent stay with those who received them, without your name.',
    'Points in your wallet are lost.',
  ],
  'social/location-guide': [
    'Photos that know where they were taken',
    'Open your camera’s settings and turn on “Location tags”.',
    'From then on, photos that you share on the map find their place by themselves.',
  ],
  'social/introduction': ['VemoChat', 'Chats, plans and places, in one app and in your language.'],
};

/**
 * findPage picks a whole table by language first and looks up the path in it afterwards. English
 * stands in only when the language has no table at all, not when a single page is absent. If
 * 'social/policy' were removed here, a Vietnamese reader would get no page, although the English
 * one exists. The type is a record with plain string keys, so the compiler doesn't notice a
 * missing or misspelt path. A page added to the English table therefore has to be added here and
 * in the other translations at the same time.
 */
const vi: typeof englishPages = {
  'social/general-terms': [
    'Điều khoản sử dụng',
    'Đây là máy chủ cục bộ của VemoChat. Nó chạy trên chính máy tính của bạn, để dùng thử và phát triển ứng dụng.',
    'Những gì bạn viết ở đây nằm trong một thư mục trên máy tính này. Không có gì được gửi đi nơi khác.',
    'Hãy tử tế với nhau. Đừng chia sẻ những gì không thuộc về bạn.',
  ],
  'social/policy': [
    'Chính sách bảo mật',
    'Máy chủ lưu tên, số điện thoại, tin nhắn và hình ảnh bạn gửi để các thiết bị của bạn có thể hiển thị chúng.',
    'Mật khẩu không bao giờ rời thiết bị ở dạng bạn gõ. Vị trí chỉ được lưu khi bạn chia sẻ và bị xóa khi bạn ngừng chia sẻ.',
    'Hãy xóa tài khoản trong phần cài đặt; 30 ngày sau, mọi thông tin về bạn sẽ không còn.',
  ],
  'social/personal-information-handling-terms': [
    'Cách xử lý thông tin cá nhân',
    'Thu thập: tên, số điện thoại và những gì bạn thêm vào profile.',
    'Sử dụng: để bạn đăng nhập và để bạn bè tìm thấy bạn theo cài đặt riêng tư của bạn.',
    'Lưu giữ: cho đến khi bạn xóa tài khoản.',
  ],
  'social/support-center': [
    'Trợ giúp',
    'Tin nhắn có dấu cảnh báo? Tin chưa được gửi. Nó sẽ tự gửi đi ngay khi có kết nối.',
    'Bạn đã đổi điện thoại? Hãy đăng nhập bằng số điện thoại và mật khẩu: các cuộc trò chuyện sẽ trở lại.',
  ],
  'social/delete-account-terms': [
    'Trước khi bạn xóa tài khoản',
    'Tài khoản bị đóng ngay và bị xóa vĩnh viễn sau 30 ngày. Đăng nhập trong thời gian đó để lấy lại tài khoản.',
    'Tin nhắn bạn đã gửi vẫn ở lại với người nhận, nhưng không còn tên bạn.',
    'Điểm trong ví sẽ mất.',
  ],
  'social/location-guide': [
    'Ảnh biết nơi mình được chụp',
    'Mở cài đặt máy ảnh và bật “Gắn thẻ vị trí”.',
    'Từ đó, ảnh bạn chia sẻ trên bản đồ sẽ tự tìm được vị trí.',
  ],
  'social/introduction': ['VemoChat', 'Trò chuyện, kế hoạch và địa điểm trong một ứng dụng, bằng ngôn ngữ của bạn.'],
};

/**
 * The first string of an entry becomes both the document's title and its h1, and each later string
 * becomes one p element. 'social/support-center' has three strings, so it shows a heading and two
 * paragraphs. The tuple type insists on the title but accepts any number of paragraphs, even none,
 * so a paragraph lost in translation raises no error. Order matters as well: a paragraph moved to
 * the front would turn into the heading. The app's name is written in Hangul here, so a search for
 * its Latin spelling doesn't find these lines.
 */
const ko: typeof englishPages = {
  'social/general-terms': [
    '이용약관',
    '베모챗의 로컬 서버예요. 앱을 써 보고 개발할 수 있도록 내 컴퓨터에서 실행돼요.',
    '여기에 쓴 내용은 이 컴퓨터의 폴더에만 저장되고, 다른 곳으로 보내지 않아요.',
    '서로 친절하게 대해 주세요. 내 것이 아닌 것은 공유하지 말아 주세요.',
  ],
  'social/policy': [
    '개인정보 처리방침',
    '이름, 전화번호, 메시지, 보낸 사진을 서버에 보관해 내 기기에서 볼 수 있게 해요.',
    '비밀번호는 입력한 그대로 기기를 벗어나지 않아요. 위치는 공유할 때만 보관하고, 공유를 멈추면 지워요.',
    '설정에서 계정을 삭제하면 30일 뒤 나를 알 수 있는 정보가 모두 사라져요.',
  ],
  'social/personal-information-handling-terms': [
    '개인정보를 다루는 방법',
    '수집: 이름, 전화번호, 프로필에 추가한 내용.',
    '이용: 로그인하고, 개인정보 설정에 따라 친구가 나를 찾을 수 있게 해요.',
    '보관: 계정을 삭제할 때까지.',
  ],
  'social/support-center': [
    '도움말',
    '메시지에 경고 표시가 있나요? 아직 보내지 못한 메시지예요. 연결되면 저절로 전송돼요.',
    '휴대폰을 바꾸셨나요? 전화번호와 비밀번호로 로그인하면 채팅이 다시 나타나요.',
  ],
  'social/delete-account-terms': [
    '계정을 삭제하기 전에',
    '계정은 바로 닫히고 30일 뒤 완전히 삭제돼요. 그 안에 로그인하면 다시 쓸 수 있어요.',
    '보낸 메시지는 이름 없이 받은 사람에게 남아요.',
    '지갑의 포인트는 사라져요.',
  ],
  'social/location-guide': [
    '찍은 곳을 기억하는 사진',
    '카메라 설정을 열고 “위치 태그”를 켜 주세요.',
    '그다음부터 지도에 공유하는 사진이 저절로 제자리를 찾아요.',
  ],
  'social/introduction': ['베모챗', '채팅, 일정, 장소를 하나의 앱에서, 내 언어로.'],
};

/**
 * The key is the app's own code 'cn', and localeOf turns it into the language tag that the html
 * element carries. Only this table serves Chinese text, and only for that code. A reader whose
 * language is 'tw' finds no entry in translatedPages, so findPage gives them the English page,
 * marked as 'en'. Serving them Chinese takes a table of its own under the key 'tw', for which
 * localeOf already answers 'zh-TW'. Adding the page paths to this table again under other names
 * would not reach them.
 */
const cn: typeof englishPages = {
  'social/general-terms': [
    '使用条款',
    '这是 VemoChat 的本地服务器，在您自己的电脑上运行，用于试用和开发应用。',
    '您在这里写下的内容只保存在这台电脑的文件夹里，不会发送到别处。',
    '请友善待人，不要分享不属于您的内容。',
  ],
  'social/policy': [
    '隐私政策',
    '服务器保存您的姓名、号码、消息和发送的图片，以便在您的设备上显示。',
    '您输入的密码原文不会离开设备。只有在您分享时才保存位置，停止分享后即删除。',
    '在设置中注销账号，30 天后所有能识别您的信息都会消失。',
  ],
  'social/personal-information-handling-terms': [
    '个人信息处理方式',
    '收集：姓名、手机号码，以及您在资料中添加的内容。',
    '用途：让您登录，并让好友按您的隐私设置找到您。',
    '保存：直到您注销账号。',
  ],
  'social/support-center': [
    '帮助',
    '消息带有警告标志？它还没有发出，连上网络后会自动发送。',
    '换了手机？用号码和密码登录，聊天就会回来。',
  ],
  'social/delete-account-terms': [
    '注销账号之前',
    '账号会立即关闭，30 天后永久删除。在此期间登录即可恢复。',
    '您发出的消息会留在收到的人那里，但不再显示您的名字。',
    '钱包中的积分将会失效。',
  ],
  'social/location-guide': [
    '记得拍摄地点的照片',
    '打开相机设置，开启“位置标签”。',
    '此后，您在地图上分享的照片会自动找到自己的位置。',
  ],
  'social/introduction': ['VemoChat', '聊天、日程和地点，同在一个应用，用您的语言。'],
};

/**
 * The key 'jp' names the language in the app's codes and has to match what the caller passes to
 * findPage as the asked language. Renaming it to a standard code would send readers who ask for
 * 'jp' to the English table, without an error. As in the Korean table, the app's name is spelt in
 * the local script, so a change of name has to be made here by hand. 'social/introduction' is the
 * shortest entry: its two strings make a heading and a single paragraph.
 */
const jp: typeof englishPages = {
  'social/general-terms': [
    '利用規約',
    'これはベモチャットのローカルサーバーです。アプリを試したり開発したりするために、お使いのパソコンで動いています。',
    'ここに書いた内容は、このパソコンのフォルダーにだけ保存され、ほかへは送信されません。',
    'おたがいに思いやりを持ち、自分のものでないものは共有しないでください。',
  ],
  'social/policy': [
    'プライバシーポリシー',
    '名前、電話番号、メッセージ、送った写真は、お使いの端末で表示できるようにサーバーに保存されます。',
    'パスワードが入力したままの形で端末の外に出ることはありません。位置情報は共有している間だけ保存されます。',
    '設定からアカウントを削除すると、30日後にあなたを示す情報はすべてなくなります。',
  ],
  'social/personal-information-handling-terms': [
    '個人情報の取り扱い',
    '収集するもの：名前、電話番号、プロフィールに追加した内容。',
    '使いみち：ログインと、プライバシー設定の範囲で友だちがあなたを見つけるため。',
    '保存期間：アカウントを削除するまで。',
  ],
  'social/support-center': [
    'ヘルプ',
    'メッセージに警告マークが付いていますか？まだ送信されていません。接続が戻ると自動で送信されます。',
    'スマートフォンを替えましたか？電話番号とパスワードでログインすると、チャットが元どおり表示されます。',
  ],
  'social/delete-account-terms': [
    'アカウントを削除する前に',
    'アカウントはすぐに閉じられ、30日後に完全に削除されます。その間にログインすれば元に戻せます。',
    '送ったメッセージは、名前のない形で相手のところに残ります。',
    'ウォレットのポイントは失われます。',
  ],
  'social/location-guide': [
    '撮った場所を覚えている写真',
    'カメラの設定を開き、「位置情報タグ」をオンにしてください。',
    'それからは、マップで共有する写真が自動で正しい場所に表示されます。',
  ],
  'social/introduction': ['ベモチャット', 'チャットも予定も場所も、ひとつのアプリで、あなたの言葉で。'],
};

/**
 * These strings go into the page as HTML, with no escaping in findPage or pageOf. Accents,
 * inverted question marks and guillemets can stand as they are, because the page declares UTF-8.
 * An ampersand or a less-than sign in the text would have to be written as an entity, or the
 * browser may read it as markup. The period of 30 days is plain text too. It stands in
 * 'social/policy' and in 'social/delete-account-terms', in English and in each translation, so
 * changing it means editing two entries in each of the eight tables.
 */
const es: typeof englishPages = {
  'social/general-terms': [
    'Términos de uso',
    'Este es el servidor local de VemoChat. Funciona en su propio ordenador, para probar y desarrollar la aplicación.',
    'Lo que escriba aquí se queda en una carpeta de este ordenador. Nada se envía a otro sitio.',
    'Sea amable con los demás. No comparta lo que no es suyo.',
  ],
  'social/policy': [
    'Política de privacidad',
    'El servidor guarda su nombre, su número, sus mensajes y las fotos que envía, para mostrarlos en sus dispositivos.',
    'Su contraseña nunca sale del dispositivo tal como la escribe. Su ubicación solo se guarda mientras la comparte.',
    'Elimine su cuenta en los ajustes y, 30 días después, no quedará nada que lo identifique.',
  ],
  'social/personal-information-handling-terms': [
    'Cómo se tratan los datos personales',
    'Se recogen: el nombre, el número de teléfono y lo que añada a su perfil.',
    'Se usan: para iniciar sesión y para que sus amigos lo encuentren según sus ajustes de privacidad.',
    'Se conservan: hasta que elimine su cuenta.',
  ],
  'social/support-center': [
    'Ayuda',
    '¿Un mensaje muestra una señal de aviso? Aún no se ha enviado. Saldrá solo en cuanto haya conexión.',
    '¿Ha cambiado de teléfono? Inicie sesión con su número y su contraseña: sus chats volverán.',
  ],
  'social/delete-account-terms': [
    'Antes de eliminar su cuenta',
    'Su cuenta se cierra al momento y se elimina para siempre a los 30 días. Si inicia sesión antes, la recupera.',
    'Los mensajes enviados se quedan con quienes los recibieron, sin su nombre.',
    'Los puntos de su billetera se pierden.',
  ],
  'social/location-guide': [
    'Fotos que saben dónde se tomaron',
    'Abra los ajustes de la cámara y active «Etiquetas de ubicación».',
    'Desde entonces, las fotos que comparta en el mapa encontrarán su lugar solas.',
  ],
  'social/introduction': ['VemoChat', 'Chats, planes y lugares, en una sola aplicación y en su idioma.'],
};

/**
 * The constant's name is also its language code, since translatedPages is built with shorthand
 * properties. Here 'id' is the code for Indonesian and not an identifier of anything. Renaming the
 * constant to something clearer would change the key along with it, and Indonesian readers would
 * get English, unless the entry is then written out as id: newName. The same holds for the other
 * translations. Within this module the name is taken at the top level, so a function added here
 * with a parameter called id would hide the table.
 */
const id: typeof englishPages = {
  'social/general-terms': [
    'Ketentuan penggunaan',
    'Ini adalah server lokal VemoChat. Server ini berjalan di komputer Anda sendiri, untuk mencoba dan mengembangkan aplikasi.',
    'Yang Anda tulis di sini tersimpan di sebuah folder di komputer ini. Tidak ada yang dikirim ke tempat lain.',
    'Bersikaplah baik satu sama lain. Jangan bagikan yang bukan milik Anda.',
  ],
  'social/policy': [
    'Kebijakan privasi',
    'Server menyimpan nama, nomor, pesan, dan gambar yang Anda kirim agar perangkat Anda dapat menampilkannya.',
    'Kata sandi Anda tidak pernah keluar dari perangkat dalam bentuk aslinya. Lokasi hanya disimpan selama Anda membagikannya.',
    'Hapus akun di pengaturan, dan 30 hari kemudian semua yang menyebut Anda hilang.',
  ],
  'social/personal-information-handling-terms': [
    'Cara informasi pribadi ditangani',
    'Dikumpulkan: nama, nomor telepon, dan yang Anda tambahkan ke profil.',
    'Digunakan: agar Anda dapat masuk, dan agar teman menemukan Anda sesuai pengaturan privasi.',
    'Disimpan: sampai Anda menghapus akun.',
  ],
  'social/support-center': [
    'Bantuan',
    'Ada tanda peringatan pada pesan? Pesan itu belum terkirim dan akan terkirim sendiri begitu ada koneksi.',
    'Ganti ponsel? Masuk dengan nomor dan kata sandi Anda: chat Anda akan kembali.',
  ],
  'social/delete-account-terms': [
    'Sebelum Anda menghapus akun',
    'Akun langsung ditutup dan dihapus permanen setelah 30 hari. Masuklah sebelum itu, dan akun kembali menjadi milik Anda.',
    'Pesan yang sudah Anda kirim tetap ada pada penerimanya, tanpa nama Anda.',
    'Poin di dompet Anda hilang.',
  ],
  'social/location-guide': [
    'Foto yang tahu di mana diambil',
    'Buka pengaturan kamera dan aktifkan “Tag lokasi”.',
    'Setelah itu, foto yang Anda bagikan di peta menemukan tempatnya sendiri.',
  ],
  'social/introduction': ['VemoChat', 'Chat, rencana, dan tempat, dalam satu aplikasi dan dalam bahasa Anda.'],
};

/**
 * Arabic is stored in reading order, as typed, and the browser lays it out from right to left. An
 * editor may show the Latin app name, the digits or the closing comma in a surprising place, but
 * moving them to look right would break the page. The direction comes from pageOf, which sets rtl
 * only for the locale 'ar'. So the code 'eg' has to come out of localeOf as exactly that. With a
 * regional tag such as 'ar-EG' the comparison would fail, and the page would be laid out from left
 * to right.
 */
const eg: typeof englishPages = {
  'social/general-terms': [
    'شروط الاستخدام',
    'هذا هو الخادم المحلي لتطبيق VemoChat. يعمل على حاسوبك لتجربة التطبيق وتطويره.',
    'ما تكتبه هنا يبقى في مجلد على هذا الحاسوب، ولا يُرسل شيء إلى أي مكان آخر.',
    'كونوا لطفاء بعضكم مع بعض، ولا تشاركوا ما ليس لكم.',
  ],
  'social/policy': [
    'سياسة الخصوصية',
    'يحفظ الخادم اسمك ورقمك ورسائلك والصور التي ترسلها كي تعرضها أجهزتك.',
    'لا تغادر كلمة المرور جهازك كما تكتبها أبداً. ولا يُحفظ موقعك إلا ما دمت تشاركه.',
    'احذف حسابك من الإعدادات، وبعد 30 يوماً يزول كل ما يدل عليك.',
  ],
  'social/personal-information-handling-terms': [
    'كيف تُعامل المعلومات الشخصية',
    'ما يُجمع: الاسم ورقم الهاتف وما تضيفه إلى ملفك الشخصي.',
    'فيمَ يُستخدم: لتسجيل دخولك، وليجدك أصدقاؤك وفق إعدادات خصوصيتك.',
    'متى يُحذف: عندما تحذف حسابك.',
  ],
  'social/support-center': [
    'المساعدة',
    'هل تظهر علامة تحذير على رسالة؟ لم تُرسل بعد، وستُرسل وحدها حالما يتوفر اتصال.',
    'هل غيّرت هاتفك؟ سجّل الدخول برقمك وكلمة المرور وستعود دردشاتك.',
  ],
  'social/delete-account-terms': [
    'قبل أن تحذف حسابك',
    'يُغلق حسابك فوراً ويُحذف نهائياً بعد 30 يوماً. سجّل الدخول خلال هذه المدة ليعود إليك.',
    'تبقى الرسائل التي أرسلتها لدى من استلمها، دون اسمك.',
    'تضيع النقاط التي في محفظتك.',
  ],
  'social/location-guide': [
    'صور تعرف أين التُقطت',
    'افتح إعدادات الكاميرا وفعّل «علامات الموقع».',
    'ومن بعدها تجد الصور التي تشاركها على الخريطة مكانها وحدها.',
  ],
  'social/introduction': ['VemoChat', 'الدردشات والخطط والأماكن في تطبيق واحد وبلغتك.'],
};

/** In the app's language codes. Whoever reads another language gets English. */
export const translatedPages: Record<string, typeof englishPages> = { vi, ko, cn, jp, es, id, eg };
