import accessible from '@tabler/icons/outline/accessible.svg?raw';
import adjustmentsHorizontal from '@tabler/icons/outline/adjustments-horizontal.svg?raw';
import alertCircle from '@tabler/icons/outline/alert-circle.svg?raw';
import alertCircleFilled from '@tabler/icons/filled/alert-circle.svg?raw';
import alertTriangle from '@tabler/icons/outline/alert-triangle.svg?raw';
import alignLeft from '@tabler/icons/outline/align-left.svg?raw';
import arrowBarDown from '@tabler/icons/outline/arrow-bar-down.svg?raw';
import arrowLeft from '@tabler/icons/outline/arrow-left.svg?raw';
import arrowRight from '@tabler/icons/outline/arrow-right.svg?raw';
import arrowsSort from '@tabler/icons/outline/arrows-sort.svg?raw';
import award from '@tabler/icons/outline/award.svg?raw';
import briefcase from '@tabler/icons/outline/briefcase.svg?raw';
import edit from '@tabler/icons/outline/edit.svg?raw';
import gavel from '@tabler/icons/outline/gavel.svg?raw';
import handStop from '@tabler/icons/outline/hand-stop.svg?raw';
import ban from '@tabler/icons/outline/ban.svg?raw';
import batteryCharging from '@tabler/icons/outline/battery-charging.svg?raw';
import bell from '@tabler/icons/outline/bell.svg?raw';
import book from '@tabler/icons/outline/book.svg?raw';
import brandAppleFilled from '@tabler/icons/filled/brand-apple.svg?raw';
import bug from '@tabler/icons/outline/bug.svg?raw';
import buildingBank from '@tabler/icons/outline/building-bank.svg?raw';
import buildingFactory2 from '@tabler/icons/outline/building-factory-2.svg?raw';
import buildingStore from '@tabler/icons/outline/building-store.svg?raw';
import buildingWarehouse from '@tabler/icons/outline/building-warehouse.svg?raw';
import calendar from '@tabler/icons/outline/calendar.svg?raw';
import calendarEvent from '@tabler/icons/outline/calendar-event.svg?raw';
import camera from '@tabler/icons/outline/camera.svg?raw';
import cash from '@tabler/icons/outline/cash.svg?raw';
import check from '@tabler/icons/outline/check.svg?raw';
import chevronDown from '@tabler/icons/outline/chevron-down.svg?raw';
import chevronLeft from '@tabler/icons/outline/chevron-left.svg?raw';
import chevronRight from '@tabler/icons/outline/chevron-right.svg?raw';
import chevronUp from '@tabler/icons/outline/chevron-up.svg?raw';
import circleCheck from '@tabler/icons/outline/circle-check.svg?raw';
import circleCheckFilled from '@tabler/icons/filled/circle-check.svg?raw';
import circleX from '@tabler/icons/outline/circle-x.svg?raw';
import circleXFilled from '@tabler/icons/filled/circle-x.svg?raw';
import clipboardList from '@tabler/icons/outline/clipboard-list.svg?raw';
import clock from '@tabler/icons/outline/clock.svg?raw';
import copy from '@tabler/icons/outline/copy.svg?raw';
import creditCard from '@tabler/icons/outline/credit-card.svg?raw';
import currentLocation from '@tabler/icons/outline/current-location.svg?raw';
import deviceFloppy from '@tabler/icons/outline/device-floppy.svg?raw';
import deviceLaptop from '@tabler/icons/outline/device-laptop.svg?raw';
import deviceMobile from '@tabler/icons/outline/device-mobile.svg?raw';
import discount from '@tabler/icons/outline/discount.svg?raw';
import dots from '@tabler/icons/outline/dots.svg?raw';
import externalLink from '@tabler/icons/outline/external-link.svg?raw';
import eye from '@tabler/icons/outline/eye.svg?raw';
import eyeOff from '@tabler/icons/outline/eye-off.svg?raw';
import faceId from '@tabler/icons/outline/face-id.svg?raw';
import fileText from '@tabler/icons/outline/file-text.svg?raw';
import fingerprint from '@tabler/icons/outline/fingerprint.svg?raw';
import gift from '@tabler/icons/outline/gift.svg?raw';
import giftCard from '@tabler/icons/outline/gift-card.svg?raw';
import headset from '@tabler/icons/outline/headset.svg?raw';
import heart from '@tabler/icons/outline/heart.svg?raw';
import heartFilled from '@tabler/icons/filled/heart.svg?raw';
import helpCircle from '@tabler/icons/outline/help-circle.svg?raw';
import history from '@tabler/icons/outline/history.svg?raw';
import idCard from '@tabler/icons/outline/id.svg?raw';
import infoCircle from '@tabler/icons/outline/info-circle.svg?raw';
import listDetails from '@tabler/icons/outline/list-details.svg?raw';
import loader2 from '@tabler/icons/outline/loader-2.svg?raw';
import logout from '@tabler/icons/outline/logout.svg?raw';
import mail from '@tabler/icons/outline/mail.svg?raw';
import map from '@tabler/icons/outline/map.svg?raw';
import mapPin from '@tabler/icons/outline/map-pin.svg?raw';
import menu2 from '@tabler/icons/outline/menu-2.svg?raw';
import messageCircle from '@tabler/icons/outline/message-circle.svg?raw';
import messageQuestion from '@tabler/icons/outline/message-question.svg?raw';
import messageStar from '@tabler/icons/outline/message-star.svg?raw';
import minus from '@tabler/icons/outline/minus.svg?raw';
import moodEmpty from '@tabler/icons/outline/mood-empty.svg?raw';
import moodSad from '@tabler/icons/outline/mood-sad.svg?raw';
import moodSmile from '@tabler/icons/outline/mood-smile.svg?raw';
import packages from '@tabler/icons/outline/packages.svg?raw';
import palette from '@tabler/icons/outline/palette.svg?raw';
import parcel from '@tabler/icons/outline/package.svg?raw';
import pencil from '@tabler/icons/outline/pencil.svg?raw';
import percentage from '@tabler/icons/outline/percentage.svg?raw';
import phone from '@tabler/icons/outline/phone.svg?raw';
import photo from '@tabler/icons/outline/photo.svg?raw';
import playerPlay from '@tabler/icons/outline/player-play.svg?raw';
import plug from '@tabler/icons/outline/plug.svg?raw';
import plus from '@tabler/icons/outline/plus.svg?raw';
import puzzle from '@tabler/icons/outline/puzzle.svg?raw';
import receipt from '@tabler/icons/outline/receipt.svg?raw';
import receiptRefund from '@tabler/icons/outline/receipt-refund.svg?raw';
import recycle from '@tabler/icons/outline/recycle.svg?raw';
import refresh from '@tabler/icons/outline/refresh.svg?raw';
import repeat from '@tabler/icons/outline/repeat.svg?raw';
import scale from '@tabler/icons/outline/scale.svg?raw';
import scaleFilled from '@tabler/icons/filled/scale.svg?raw';
import search from '@tabler/icons/outline/search.svg?raw';
import settings from '@tabler/icons/outline/settings.svg?raw';
import share2 from '@tabler/icons/outline/share-2.svg?raw';
import shieldCheck from '@tabler/icons/outline/shield-check.svg?raw';
import shoppingCart from '@tabler/icons/outline/shopping-cart.svg?raw';
import star from '@tabler/icons/outline/star.svg?raw';
import starFilled from '@tabler/icons/filled/star.svg?raw';
import thumbDown from '@tabler/icons/outline/thumb-down.svg?raw';
import thumbUp from '@tabler/icons/outline/thumb-up.svg?raw';
import ticket from '@tabler/icons/outline/ticket.svg?raw';
import tool from '@tabler/icons/outline/tool.svg?raw';
import trash from '@tabler/icons/outline/trash.svg?raw';
import truckDelivery from '@tabler/icons/outline/truck-delivery.svg?raw';
import truckReturn from '@tabler/icons/outline/truck-return.svg?raw';
import upload from '@tabler/icons/outline/upload.svg?raw';
import user from '@tabler/icons/outline/user.svg?raw';
import video from '@tabler/icons/outline/video.svg?raw';
import view360 from '@tabler/icons/outline/view-360.svg?raw';
import wallet from '@tabler/icons/outline/wallet.svg?raw';
import x from '@tabler/icons/outline/x.svg?raw';
import zoomIn from '@tabler/icons/outline/zoom-in.svg?raw';
import { firstIcons } from './firstIcons';

/** The shop's icons by the names that screens and the platform use; several names may share one drawing. */
export const icons: Record<string, string> = {
  ...firstIcons,

  // Arrows and navigation
  'arrow-down': chevronDown,
  'arrow-down1': chevronDown,
  'arrow-1': chevronDown,
  'arrow-up': chevronUp,
  'arrow-up-2': chevronUp,
  'arrow-left': chevronLeft,
  'arrow09-left': arrowLeft,
  'arrow-right': chevronRight,
  'arrow-right01': chevronRight,
  'arrow-right03': chevronRight,
  'arrow-right10': chevronRight,
  'arrow10-right': chevronRight,
  back: arrowLeft,
  arrow: arrowRight,
  outside: externalLink,
  link: externalLink,
  cart1: shoppingCart,
  cart2: shoppingCart,
  basket: shoppingCart,
  client01: user,
  menu: menu2,
  menu2: dots,
  more: dots,
  close: x,
  close01: x,
  download: arrowBarDown,
  download01: arrowBarDown,
  upload,

  // Signs
  plus,
  minus,
  check,
  check1: check,
  check2: check,
  'check-ok': circleCheck,
  'new-check-ok': circleCheck,
  'alert-success': circleCheck,
  'circle-green-outlined': circleCheckFilled,
  'check-error': circleX,
  'new-check-nok': circleX,
  error: circleX,
  'circle-alert-filled02': alertCircleFilled,
  alert: alertCircle,
  alert2: alertCircle,
  alert3: alertCircle,
  warning: alertTriangle,
  'alert-warning': alertTriangle,
  info: infoCircle,
  info1: infoCircle,
  'complaint-card-status': clock,
  'info1-no-paddings': infoCircle,
  info2: infoCircle,
  info3: infoCircle,
  info4: infoCircle,
  help: helpCircle,
  faq: helpCircle,
  'help-center': helpCircle,
  loading: loader2,
  'menu-reclamation': refresh,
  reload: refresh,
  'eye-open': eye,
  'toolbar-eye1': eye,
  'eye-off': eyeOff,
  'korvo-noapi': ban,
  illegal: ban,
  dsa: gavel,
  form: edit,
  'company-sell': briefcase,
  'sign-language': handStop,

  // Actions
  search02: search,
  'search-close': circleXFilled,
  filter: adjustmentsHorizontal,
  sort: arrowsSort,
  sort1: arrowsSort,
  'heart-1': heart,
  'heart-on': heartFilled,
  'compare-products-fill': scaleFilled,
  share: share2,
  share1: share2,
  save: deviceFloppy,
  'image-icon': photo,
  trash,
  trash2: trash,
  edit: pencil,
  copy,
  'copy-icon': copy,
  'copy-icon2': copy,
  copy02: copy,
  'zoom-in': zoomIn,
  'log-out': logout,
  like: thumbUp,
  dislike: thumbDown,
  settings,
  'app-settings': settings,
  star: starFilled,
  star01: starFilled,
  camera,

  // Contact and places
  phone,
  phone01: phone,
  mail,
  mail01: mail,
  'contact-chat': messageCircle,
  contact04: headset,
  'customer-service': headset,
  pin: mapPin,
  pin3: mapPin,
  geolocation: mapPin,
  gps: currentLocation,
  map,
  shop01: buildingStore,
  shop2: buildingStore,
  shop3: buildingStore,
  'shop-icon-maps': buildingStore,
  marketplace: buildingStore,
  factory02: buildingFactory2,

  // Orders and delivery
  order: parcel,
  'my-orders2': parcel,
  'complaintCard-product': parcel,
  'delivery-3': parcel,
  delivery: truckDelivery,
  car02: truckDelivery,
  'accountplus-truck0': truckDelivery,
  'accountplus-truck1': truckDelivery,
  'accountplus-truck2': truckDelivery,
  'complaintCard-delivery': truckDelivery,
  'account-menu11': truckReturn,
  'accountplus-return': truckReturn,
  'delivery-store': buildingWarehouse,
  calendar2: calendar,
  'delivery-calendar': calendarEvent,
  clock,
  clock2: clock,
  clock03: clock,
  clock10: clock,
  clock22: clock,
  'buy-again': repeat,
  'buy-again2': repeat,
  money: cash,
  'outlet-description': listDetails,
  'purchase-history': history,
  'qx-box': packages,
  receipt,
  'shop-mobile': buildingStore,
  service: tool,
  'complaintCard-service': tool,
  reclamation: receiptRefund,
  complaints: receiptRefund,
  'form-no': clipboardList,
  'listing-box': listDetails,
  'complaintCard-otherIssue': messageQuestion,

  // Money
  wallet,
  wallet2: wallet,
  cvv: creditCard,
  apple: brandAppleFilled,
  'apple-pay': brandAppleFilled,
  'payment-bank-icon': buildingBank,
  'payment-money': cash,
  'client-card': idCard,
  gift,
  'gift-card-thin': giftCard,
  'discount-code': discount,
  'promo-code': discount,
  'promotion-2': discount,
  'accountplus-promo': discount,
  coupons2: ticket,

  // Products and papers
  safety: shieldCheck,
  safety1: shieldCheck,
  warranties: shieldCheck,
  warianty: palette,
  'product-variants': palette,
  'product-accessories': plug,
  'product-description': alignLeft,
  'product-technicaldata': listDetails,
  'product-compare': scale,
  'product-warranties': shieldCheck,
  'product-instalmentleasing': percentage,
  'product-services': tool,
  'product-sets': packages,
  'product-instructions': book,
  'product-repurchase': recycle,
  'product-relations': puzzle,
  'product-chargerinfo': batteryCharging,
  'product-similarproducts': search,
  'view-360': view360,
  'product-reviews': messageStar,
  'accountplus-opinion': messageStar,
  gallery: photo,
  image: photo,
  video,
  document: fileText,
  'complaint-card-details': fileText,
  paper01: fileText,
  'accountplus-document': fileText,
  'terms-and-conditions': fileText,
  regulations: fileText,
  ozg: fileText,
  'device-phone': deviceMobile,
  'trade-in-smartfon': deviceMobile,
  catbig06: deviceMobile,
  'device-universal-laptop': deviceLaptop,
  'trade-in-laptop': deviceLaptop,
  catbig07: deviceLaptop,
  'face-id': faceId,
  fingerprint,
  'face-happy': moodSmile,
  'face-neutral': moodEmpty,
  'face-sad': moodSad,

  // The account's menu
  'my-orders': parcel,
  'menu-recipe': receipt,
  'menu-opinion': messageStar,
  'menu-complaint': tool,
  'menu-returns': truckReturn,
  'menu-heart': heart,
  'menu-compare': scale,
  'menu-last-viewed': history,
  play: playerPlay,
  award,
  'menu-gift-card': giftCard,
  'menu-coupons': ticket,
  'menu-offer': discount,
  'menu-my-data': user,
  'menu-safety': shieldCheck,
  'menu-bell': bell,
  'star-outline': star,
  'digital-accessibility': accessible,
  rules: fileText,
  'report-error': bug,
};
