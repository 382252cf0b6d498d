/*
 * Supplies the Simplified Chinese licence notice as a constant, with three pairs of heading and
 * paragraph after the introduction.
 */
import type { LicenceText } from '../licenceDocument';

export const zhCn: LicenceText = {
  title: '许可声明',
  introduction: '本文仅供参考，并非许可协议。',
  sections: [
    ['关于本软件', 'Tessivane 是一款用于查看和审阅工厂及建筑三维模型的应用。'],
    [
      '存储的内容及位置',
      '本应用将您的模型、设置和登录状态保存在此设备上。浏览器版本将其保存在浏览器的存储空间中，不保存任何密码，也不会将这些数据发送到任何服务器。清除本网站的数据即可将其删除。',
    ],
    ['您的协议', '本应用的分发者应以自己的许可协议替换本声明。'],
  ],
};
