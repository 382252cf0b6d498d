/** What the local cloud sends where a real one sends its terms of use. */
export const termsOfUse = `<!doctype html>
<html lang="en">
<title>Terms of use</title>
<body style="max-width: 40em; margin: 0 auto; padding: 8px 16px; color: #1f2933; font: 16px / 1.5 Roboto, 'Segoe UI', Arial, sans-serif">
<h2>About this local service</h2>
<p>You have signed in to a stand-in for the cloud that runs inside your browser. Its accounts, projects and repositories
are examples.</p>
<p>It keeps who is signed in, whether you accepted this notice, your favourites, your repository connections and the
models that you download in this browser's storage. It stores no password and sends nothing to a server. Clearing this
site's data removes all of it.</p>
<p>This notice is not a legal agreement. Whoever connects the app to a real service shows that service's terms here.</p>
</body>
</html>`;
