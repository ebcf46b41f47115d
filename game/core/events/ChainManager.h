// A chain of handlers: the first that can do something with a request gets it.
// Given, and not called by the game yet
#pragma once
#include <memory>

// Handle and PostProcess are two separate trips down the same chain, and each asks CanHandle anew.
// Links are held by shared pointers, so a handler lives at least as long as the one before it.
template<class T> class IHandler {
public:
    virtual ~IHandler() = default;
    virtual void Handle(T request) = 0;
    virtual void PostProcess(T request) = 0;
    virtual void SetNext(std::shared_ptr<IHandler> next) = 0;
    virtual bool CanHandle(T request) = 0;
};

// Subclasses supply CanHandle and the two Process methods; this class decides between taking a
// request and passing it on. A request that no handler takes drops off the end without any notice.
template<class T> class HandlerBase : public IHandler<T> {
public:
    void Handle(T request) override {
        if (this->CanHandle(request))
            ProcessRequest(request);
        else if (_nextHandler)
            _nextHandler->Handle(request);
    }
    void PostProcess(T request) override {
        if (this->CanHandle(request))
            PostProcessRequest(request);
        else if (_nextHandler)
            _nextHandler->PostProcess(request);
    }
    void SetNext(std::shared_ptr<IHandler<T>> next) override { _nextHandler = std::move(next); }
    const std::shared_ptr<IHandler<T>>& NextHandler() const { return _nextHandler; }

protected:
    virtual void ProcessRequest(T request) = 0;
    virtual void PostProcessRequest(T request) = 0;

private:
    std::shared_ptr<IHandler<T>> _nextHandler;
};

template<class T> class ChainManager {
public:
    void AddHandler(std::shared_ptr<IHandler<T>> handler) {
        if (!_firstHandler) {
            _firstHandler = std::move(handler);
            return;
        }
        // Walks to the end, so handlers are asked in the order they were added. Only a HandlerBase
        // can tell what follows it, so the walk stops at any other kind. Add a handler once: a
        // second time could close the chain into a ring.
        IHandler<T>* last = _firstHandler.get();
        while (auto* link = dynamic_cast<HandlerBase<T>*>(last)) {
            if (!link->NextHandler()) break;
            last = link->NextHandler().get();
        }
        last->SetNext(std::move(handler));
    }
    void Process(T request) {
        if (_firstHandler) _firstHandler->Handle(request);
    }
    void PostProcess(T request) {
        if (_firstHandler) _firstHandler->PostProcess(request);
    }

private:
    std::shared_ptr<IHandler<T>> _firstHandler;
};
