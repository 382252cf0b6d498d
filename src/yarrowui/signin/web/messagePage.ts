const CENTRING = ['-webkit-', '-moz-', '-ms-', '-o-', '']
  .map((prefix) => `${prefix}transform: translate(-50%, -50%);`)
  .join(' ');

/** Returns an HTML document that shows a plain text in its centre. */
export function formatMessagePage(message: string): string {
  const text = message.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;');
  return `<!DOCTYPE html>
<html>
<head>
<meta http-equiv="Content-Type" content="text/html; charset=UTF-8">
<meta http-equiv="X-UA-Compatible" content="IE=9">
<style>
div { font: 20px Verdana, sans-serif; text-align: center; position: absolute; top: 50%; left: 50%; ${CENTRING} display: inline-block; }
</style>
</head>
<body><div>${text}</div></body>
</html>`;
}
