# Answers the page's requests from the package's own files; other addresses go to the phone's browser.
.class public Lcom/wobbleyard/game/GameFiles;
.super Landroid/webkit/WebViewClient;

.field private final activity:Landroid/app/Activity;

.method public constructor <init>(Landroid/app/Activity;)V
    .registers 2
    invoke-direct {p0}, Landroid/webkit/WebViewClient;-><init>()V
    iput-object p1, p0, Lcom/wobbleyard/game/GameFiles;->activity:Landroid/app/Activity;
    return-void
.end method

.method private static isOurs(Landroid/net/Uri;)Z
    .registers 3
    invoke-virtual {p0}, Landroid/net/Uri;->getHost()Ljava/lang/String;
    move-result-object v0
    const-string v1, "game.wobbleyard.invalid"
    invoke-virtual {v1, v0}, Ljava/lang/String;->equals(Ljava/lang/Object;)Z
    move-result v0
    return v0
.end method

.method private static kindOf(Ljava/lang/String;)Ljava/lang/String;
    .registers 3
    const-string v0, ".js"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    const-string v1, "text/javascript"
    if-nez v0, :known
    const-string v0, ".html"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    const-string v1, "text/html"
    if-nez v0, :known
    const-string v0, ".css"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    const-string v1, "text/css"
    if-nez v0, :known
    const-string v0, ".png"
    invoke-virtual {p0, v0}, Ljava/lang/String;->endsWith(Ljava/lang/String;)Z
    move-result v0
    const-string v1, "image/png"
    if-nez v0, :known
    const-string v1, "application/octet-stream"
    :known
    return-object v1
.end method

.method public shouldInterceptRequest(Landroid/webkit/WebView;Landroid/webkit/WebResourceRequest;)Landroid/webkit/WebResourceResponse;
    .registers 9
    invoke-interface {p2}, Landroid/webkit/WebResourceRequest;->getUrl()Landroid/net/Uri;
    move-result-object v0
    invoke-static {v0}, Lcom/wobbleyard/game/GameFiles;->isOurs(Landroid/net/Uri;)Z
    move-result v1
    const/4 v5, 0x0
    if-eqz v1, :other
    invoke-virtual {v0}, Landroid/net/Uri;->getPath()Ljava/lang/String;
    move-result-object v1
    const/4 v2, 0x1
    invoke-virtual {v1, v2}, Ljava/lang/String;->substring(I)Ljava/lang/String;
    move-result-object v1
    iget-object v2, p0, Lcom/wobbleyard/game/GameFiles;->activity:Landroid/app/Activity;
    invoke-virtual {v2}, Landroid/app/Activity;->getAssets()Landroid/content/res/AssetManager;
    move-result-object v2
    :try_start
    invoke-virtual {v2, v1}, Landroid/content/res/AssetManager;->open(Ljava/lang/String;)Ljava/io/InputStream;
    move-result-object v2
    :try_end
    .catch Ljava/io/IOException; {:try_start .. :try_end} :missing
    :answer
    invoke-static {v1}, Lcom/wobbleyard/game/GameFiles;->kindOf(Ljava/lang/String;)Ljava/lang/String;
    move-result-object v3
    new-instance v4, Landroid/webkit/WebResourceResponse;
    const-string v1, "utf-8"
    invoke-direct {v4, v3, v1, v2}, Landroid/webkit/WebResourceResponse;-><init>(Ljava/lang/String;Ljava/lang/String;Ljava/io/InputStream;)V
    return-object v4
    :missing
    move-exception v2
    move-object v2, v5
    goto :answer
    :other
    return-object v5
.end method

.method public shouldOverrideUrlLoading(Landroid/webkit/WebView;Landroid/webkit/WebResourceRequest;)Z
    .registers 7
    invoke-interface {p2}, Landroid/webkit/WebResourceRequest;->getUrl()Landroid/net/Uri;
    move-result-object v0
    invoke-static {v0}, Lcom/wobbleyard/game/GameFiles;->isOurs(Landroid/net/Uri;)Z
    move-result v1
    if-nez v1, :ours
    new-instance v1, Landroid/content/Intent;
    const-string v2, "android.intent.action.VIEW"
    invoke-direct {v1, v2, v0}, Landroid/content/Intent;-><init>(Ljava/lang/String;Landroid/net/Uri;)V
    iget-object v2, p0, Lcom/wobbleyard/game/GameFiles;->activity:Landroid/app/Activity;
    :try_start
    invoke-virtual {v2, v1}, Landroid/app/Activity;->startActivity(Landroid/content/Intent;)V
    :try_end
    .catch Landroid/content/ActivityNotFoundException; {:try_start .. :try_end} :nobody
    goto :done
    :nobody
    move-exception v2
    :done
    const/4 v0, 0x1
    return v0
    :ours
    const/4 v0, 0x0
    return v0
.end method
